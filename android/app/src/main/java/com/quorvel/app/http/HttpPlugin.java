package com.quorvel.app.http;

import android.net.Uri;
import android.os.ParcelFileDescriptor;
import android.util.Base64;
import com.getcapacitor.JSArray;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.io.IOException;
import java.util.Iterator;
import java.util.LinkedHashMap;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;
import org.json.JSONException;

/** The native half of src/platform/http.ts. */
@CapacitorPlugin(name = "Http")
public class HttpPlugin extends Plugin {

    private final PinnedHosts hosts = new PinnedHosts();
    private final ExecutorService threads = Executors.newCachedThreadPool();
    private final Map<Integer, HttpCall> running = new ConcurrentHashMap<>();

    @PluginMethod
    public void configureCertificates(PluginCall call) {
        try {
            hosts.pin(call.getString("host"), call.getArray("server", new JSArray()).<String>toList());
            call.resolve();
        } catch (Exception error) {
            call.reject(error.getMessage(), error);
        }
    }

    @PluginMethod
    public void request(PluginCall call) {
        int id = call.getInt("id", 0);
        try {
            HttpCall request = new HttpCall(
                hosts,
                call.getString("method", "GET"),
                call.getString("url"),
                texts(call.getObject("headers", new JSObject())),
                bodyOf(call),
                call.getInt("timeout", 60_000)
            );
            running.put(id, request);
            threads.execute(() -> run(call, id, request));
        } catch (Exception error) {
            call.reject(error.getMessage(), error);
        }
    }

    @PluginMethod
    public void abort(PluginCall call) {
        HttpCall request = running.get(call.getInt("id", 0));
        // Closing a connection may wait for the network.
        if (request != null) threads.execute(request::abort);
        call.resolve();
    }

    private void run(PluginCall call, int id, HttpCall request) {
        HttpCall.Progress progress = percent -> notifyListeners("progress", new JSObject().put("id", id).put("percent", percent));
        try {
            HttpCall.Answer answer = request.send(call.getObject("form") == null ? null : progress);
            call.resolve(new JSObject().put("status", answer.status).put("text", answer.text).put("date", answer.date));
        } catch (Exception error) {
            call.reject(String.valueOf(error.getMessage()), error);
        } finally {
            running.remove(id);
        }
    }

    private RequestBody bodyOf(PluginCall call) throws IOException, JSONException {
        JSObject form = call.getObject("form");
        if (form == null) return call.getString("body") == null ? null : RequestBody.text(call.getString("body"));
        JSObject file = form.getJSObject("file");
        RequestBody.Source source;
        long size;
        if (file.getString("path") == null) {
            byte[] bytes = Base64.decode(file.getString("base64", ""), Base64.DEFAULT);
            source = RequestBody.of(bytes);
            size = bytes.length;
        } else {
            Uri place = Uri.parse(file.getString("path"));
            Uri uri = place.getScheme() == null ? Uri.fromFile(new File(file.getString("path"))) : place;
            source = () -> getContext().getContentResolver().openInputStream(uri);
            try (ParcelFileDescriptor open = getContext().getContentResolver().openFileDescriptor(uri, "r")) {
                size = open.getStatSize();
            }
        }
        Map<String, String> fields = texts(form.getJSObject("fields", new JSObject()));
        return RequestBody.form(fields, file.getString("field"), file.getString("name"), file.getString("type", ""), source, size);
    }

    private static Map<String, String> texts(JSObject record) {
        Map<String, String> texts = new LinkedHashMap<>();
        for (Iterator<String> keys = record.keys(); keys.hasNext();) {
            String key = keys.next();
            texts.put(key, record.getString(key, ""));
        }
        return texts;
    }
}
