package com.quorvel.app.http;

import java.io.ByteArrayInputStream;
import java.io.ByteArrayOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.nio.charset.StandardCharsets;
import java.util.Map;
import java.util.UUID;

/** A body whose length is known before it goes out, so that a large file is never held whole. */
public final class RequestBody {

    public interface Source {
        InputStream open() throws IOException;
    }

    /** Null where the caller's headers tell the type. */
    final String type;
    final long length;
    private final byte[] before;
    private final Source file;
    private final byte[] after;

    private RequestBody(String type, byte[] before, Source file, long size, byte[] after) {
        this.type = type;
        this.before = before;
        this.file = file;
        this.after = after;
        length = before.length + size + after.length;
    }

    public static RequestBody text(String text) {
        return new RequestBody(null, utf8(text), null, 0, new byte[0]);
    }

    /** A form whose file comes last, as the object store wants it. */
    public static RequestBody form(Map<String, String> fields, String field, String name, String type, Source file, long size) {
        String boundary = "quorvel-" + UUID.randomUUID();
        ByteArrayOutputStream head = new ByteArrayOutputStream();
        for (Map.Entry<String, String> entry : fields.entrySet()) {
            add(head, "--" + boundary + "\r\nContent-Disposition: form-data; name=\"" + quoted(entry.getKey()) + "\"\r\n\r\n");
            add(head, entry.getValue() + "\r\n");
        }
        add(head, "--" + boundary + "\r\nContent-Disposition: form-data; name=\"" + quoted(field) + "\"; filename=\"" + quoted(name) + "\"\r\n");
        add(head, "Content-Type: " + (type.isEmpty() ? "application/octet-stream" : type) + "\r\n\r\n");
        byte[] end = utf8("\r\n--" + boundary + "--\r\n");
        return new RequestBody("multipart/form-data; boundary=" + boundary, head.toByteArray(), file, size, end);
    }

    public static Source of(byte[] bytes) {
        return () -> new ByteArrayInputStream(bytes);
    }

    void writeTo(OutputStream out) throws IOException {
        out.write(before);
        if (file != null) {
            try (InputStream in = file.open()) {
                byte[] piece = new byte[16 * 1024];
                for (int count = in.read(piece); count >= 0; count = in.read(piece)) out.write(piece, 0, count);
            }
        }
        out.write(after);
    }

    private static void add(ByteArrayOutputStream to, String text) {
        byte[] bytes = utf8(text);
        to.write(bytes, 0, bytes.length);
    }

    /** As browsers write names into a form. */
    private static String quoted(String name) {
        return name.replace("\"", "%22").replace("\r", "%0D").replace("\n", "%0A");
    }

    private static byte[] utf8(String text) {
        return text.getBytes(StandardCharsets.UTF_8);
    }
}
