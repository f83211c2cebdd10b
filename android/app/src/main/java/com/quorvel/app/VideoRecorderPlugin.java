package com.quorvel.app;

import android.app.Activity;
import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.net.Uri;
import android.provider.MediaStore;
import androidx.activity.result.ActivityResult;
import com.getcapacitor.JSArray;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Films with the phone's camera. Its answer also reaches an app that the system has ended meanwhile. */
@CapacitorPlugin(name = "VideoRecorder")
public class VideoRecorderPlugin extends Plugin {

    @PluginMethod
    public void record(PluginCall call) {
        try {
            startActivityForResult(call, new Intent(MediaStore.ACTION_VIDEO_CAPTURE), "recorded");
        } catch (ActivityNotFoundException | SecurityException error) {
            call.reject("The phone has no camera for films", error);
        }
    }

    @ActivityCallback
    private void recorded(PluginCall call, ActivityResult result) {
        if (call == null) return;
        Uri film = result.getData() == null ? null : result.getData().getData();
        if (result.getResultCode() != Activity.RESULT_OK || film == null) {
            call.reject("cancelled");
            return;
        }
        String type = getContext().getContentResolver().getType(film);
        JSObject file = new JSObject()
            .put("path", film.toString())
            .put("name", "film." + ("video/quicktime".equals(type) ? "mov" : "mp4"))
            .put("mimeType", type == null ? "video/mp4" : type);
        call.resolve(new JSObject().put("files", JSArray.from(new JSObject[] { file })));
    }
}
