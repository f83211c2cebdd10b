package com.quorvel.app.http;

import java.io.ByteArrayOutputStream;
import java.io.FilterOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.net.HttpURLConnection;
import java.net.SocketTimeoutException;
import java.net.URL;
import java.util.Map;
import java.util.concurrent.Executors;
import java.util.concurrent.ScheduledExecutorService;
import java.util.concurrent.ScheduledFuture;
import java.util.concurrent.TimeUnit;
import javax.net.ssl.HttpsURLConnection;
import javax.net.ssl.SSLSocketFactory;

/** One request, which can be ended from another thread. Every HTTP status is an answer. */
public final class HttpCall {

    public interface Progress {
        void at(int percent);
    }

    public static final class Answer {

        public final int status;
        public final String text;
        /** When the server wrote it, as its header says. */
        public final String date;

        Answer(int status, String text, String date) {
            this.status = status;
            this.text = text;
            this.date = date;
        }
    }

    private static final ScheduledExecutorService clock = Executors.newSingleThreadScheduledExecutor(task -> {
        Thread thread = new Thread(task, "http-clock");
        thread.setDaemon(true);
        return thread;
    });

    private final HttpURLConnection connection;
    private final RequestBody body;
    private final int timeout;
    private volatile long lastMove;
    private volatile IOException ended;

    public HttpCall(PinnedHosts hosts, String method, String address, Map<String, String> headers, RequestBody body, int timeout)
        throws IOException {
        URL url = new URL(address);
        connection = (HttpURLConnection) url.openConnection();
        SSLSocketFactory pinned = hosts.factoryFor(url.getHost());
        if (pinned != null) {
            if (!(connection instanceof HttpsURLConnection)) throw new IOException("a pinned host is called over HTTPS only");
            ((HttpsURLConnection) connection).setSSLSocketFactory(pinned);
        }
        connection.setRequestMethod(method);
        connection.setConnectTimeout(timeout);
        connection.setUseCaches(false);
        // The login goes to the host that was called, and to no other.
        connection.setInstanceFollowRedirects(false);
        for (Map.Entry<String, String> header : headers.entrySet()) connection.setRequestProperty(header.getKey(), header.getValue());
        this.body = body;
        this.timeout = timeout;
    }

    /** `progress` hears how far the body has come; the time-out begins anew with each piece of it. */
    public Answer send(Progress progress) throws IOException {
        lastMove = System.nanoTime();
        ScheduledFuture<?> watch = clock.scheduleWithFixedDelay(this::checkTime, 100, 100, TimeUnit.MILLISECONDS);
        try {
            if (ended != null) throw ended;
            if (body != null) sendBody(progress);
            int status = connection.getResponseCode();
            InputStream stream = status < 400 ? connection.getInputStream() : connection.getErrorStream();
            String text = stream == null ? "" : read(stream);
            if (ended != null) throw ended;
            return new Answer(status, text, connection.getHeaderField("Date"));
        } catch (IOException error) {
            throw ended != null ? ended : error;
        } finally {
            watch.cancel(false);
        }
    }

    public void abort() {
        end(new IOException("aborted"));
    }

    private void checkTime() {
        if (System.nanoTime() - lastMove > timeout * 1_000_000L) end(new SocketTimeoutException("no answer in time"));
    }

    private void end(IOException why) {
        if (ended == null) ended = why;
        connection.disconnect();
    }

    private void sendBody(Progress progress) throws IOException {
        connection.setDoOutput(true);
        if (body.type != null) connection.setRequestProperty("Content-Type", body.type);
        // A body of fixed length is never sent a second time by itself: no order goes out twice.
        connection.setFixedLengthStreamingMode(body.length);
        try (OutputStream out = new Counted(connection.getOutputStream(), progress)) {
            body.writeTo(out);
        }
    }

    private static String read(InputStream stream) throws IOException {
        try (InputStream in = stream) {
            ByteArrayOutputStream text = new ByteArrayOutputStream();
            byte[] piece = new byte[16 * 1024];
            for (int count = in.read(piece); count >= 0; count = in.read(piece)) text.write(piece, 0, count);
            return text.toString("UTF-8");
        }
    }

    private final class Counted extends FilterOutputStream {

        private final Progress progress;
        private long sent;
        private int told = -1;

        Counted(OutputStream out, Progress progress) {
            super(out);
            this.progress = progress;
        }

        @Override
        public void write(byte[] bytes, int from, int count) throws IOException {
            out.write(bytes, from, count);
            sent += count;
            if (progress == null) return;
            lastMove = System.nanoTime();
            int percent = (int) ((sent * 100) / body.length);
            if (percent != told) progress.at(told = percent);
        }
    }
}
