import Capacitor
import UIKit

/// Tells whether something new was copied, which an iPhone does without asking the rider.
@objc(PasteboardPlugin)
class PasteboardPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "PasteboardPlugin"
    let jsName = "Pasteboard"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "changeCount", returnType: CAPPluginReturnPromise)
    ]

    @objc func changeCount(_ call: CAPPluginCall) {
        call.resolve(["count": UIPasteboard.general.changeCount])
    }
}
