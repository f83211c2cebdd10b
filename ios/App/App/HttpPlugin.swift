import Capacitor
import Foundation
import Security

/// The native half of src/platform/http.ts.
@objc(HttpPlugin)
class HttpPlugin: CAPPlugin, CAPBridgedPlugin, URLSessionTaskDelegate {
    let identifier = "HttpPlugin"
    let jsName = "Http"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "request", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "abort", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "configureCertificates", returnType: CAPPluginReturnPromise)
    ]

    private let lock = NSLock()
    private var pins: [String: [SecCertificate]] = [:]
    private var running: [Int: URLSessionTask] = [:]
    private lazy var session = URLSession(configuration: .ephemeral, delegate: self, delegateQueue: nil)

    @objc func configureCertificates(_ call: CAPPluginCall) {
        guard let host = call.getString("host"), let texts = call.getArray("server", String.self) else {
            return call.reject("host and certificates are needed")
        }
        let certificates = texts.compactMap { text -> SecCertificate? in
            let body = text.split(separator: ",", maxSplits: 1).last.map(String.init) ?? text
            return Data(base64Encoded: body, options: .ignoreUnknownCharacters)
                .flatMap { SecCertificateCreateWithData(nil, $0 as CFData) }
        }
        guard certificates.count == texts.count else { return call.reject("not a certificate") }
        locked { pins[host] = certificates }
        call.resolve()
    }

    @objc func request(_ call: CAPPluginCall) {
        guard let url = URL(string: call.getString("url") ?? "") else { return call.reject("no address") }
        let id = call.getInt("id") ?? 0
        if url.scheme != "https" && locked({ pins[url.host ?? ""] }) != nil {
            return call.reject("a pinned host is called over HTTPS only")
        }
        var request = URLRequest(url: url, timeoutInterval: (call.getDouble("timeout") ?? 60_000) / 1000)
        request.cachePolicy = .reloadIgnoringLocalCacheData
        request.httpMethod = call.getString("method") ?? "GET"
        for (name, value) in call.getObject("headers") ?? [:] {
            request.setValue(value as? String, forHTTPHeaderField: name)
        }
        var formFile: URL?
        let answer = { (data: Data?, response: URLResponse?, error: Error?) -> Void in
            self.locked { self.running[id] = nil }
            if let file = formFile { try? FileManager.default.removeItem(at: file) }
            guard let response = response as? HTTPURLResponse else {
                return call.reject(error?.localizedDescription ?? "no answer")
            }
            if let error = error { return call.reject(error.localizedDescription) }
            call.resolve([
                "status": response.statusCode,
                "text": String(decoding: data ?? Data(), as: UTF8.self),
                "date": response.value(forHTTPHeaderField: "Date") ?? ""
            ])
        }
        let task: URLSessionTask
        if let form = call.getObject("form") {
            do {
                let boundary = "quorvel-\(UUID().uuidString)"
                let file = try write(form, boundary: boundary)
                formFile = file
                request.setValue("multipart/form-data; boundary=\(boundary)", forHTTPHeaderField: "Content-Type")
                task = session.uploadTask(with: request, fromFile: file, completionHandler: answer)
            } catch {
                return call.reject(error.localizedDescription)
            }
        } else {
            request.httpBody = call.getString("body")?.data(using: .utf8)
            task = session.dataTask(with: request, completionHandler: answer)
        }
        task.taskDescription = String(id)
        locked { running[id] = task }
        task.resume()
    }

    @objc func abort(_ call: CAPPluginCall) {
        locked { running[call.getInt("id") ?? 0] }?.cancel()
        call.resolve()
    }

    /// The whole form as a file, so that a large film is never held in memory.
    private func write(_ form: JSObject, boundary: String) throws -> URL {
        let target = FileManager.default.temporaryDirectory.appendingPathComponent(boundary)
        guard let file = form["file"] as? JSObject, let stream = OutputStream(url: target, append: false) else {
            throw CocoaError(.fileWriteUnknown)
        }
        stream.open()
        defer { stream.close() }
        func add(_ data: Data) throws {
            var rest = data[...]
            while !rest.isEmpty {
                let count = rest.withUnsafeBytes { bytes in
                    stream.write(bytes.bindMemory(to: UInt8.self).baseAddress!, maxLength: bytes.count)
                }
                guard count > 0 else { throw stream.streamError ?? CocoaError(.fileWriteUnknown) }
                rest = rest.dropFirst(count)
            }
        }
        func quoted(_ value: Any?) -> String {
            (value as? String ?? "").replacingOccurrences(of: "\"", with: "%22")
                .replacingOccurrences(of: "\r", with: "%0D").replacingOccurrences(of: "\n", with: "%0A")
        }
        for (name, value) in form["fields"] as? JSObject ?? [:] {
            let head = "--\(boundary)\r\nContent-Disposition: form-data; name=\"\(quoted(name))\"\r\n\r\n"
            try add(Data("\(head)\(value as? String ?? "")\r\n".utf8))
        }
        var type = file["type"] as? String ?? ""
        if type.isEmpty { type = "application/octet-stream" }
        let names = "name=\"\(quoted(file["field"]))\"; filename=\"\(quoted(file["name"]))\""
        try add(Data("--\(boundary)\r\nContent-Disposition: form-data; \(names)\r\nContent-Type: \(type)\r\n\r\n".utf8))
        if let path = file["path"] as? String {
            guard let source = path.hasPrefix("file:") ? URL(string: path) : URL(fileURLWithPath: path) else {
                throw CocoaError(.fileNoSuchFile)
            }
            let handle = try FileHandle(forReadingFrom: source)
            defer { handle.closeFile() }
            var more = true
            while more {
                // Without a pool of its own every piece would stay until the last one is read.
                more = try autoreleasepool { () -> Bool in
                    let piece = try handle.read(upToCount: 1 << 18) ?? Data()
                    try add(piece)
                    return !piece.isEmpty
                }
            }
        } else {
            try add(Data(base64Encoded: file["base64"] as? String ?? "", options: .ignoreUnknownCharacters) ?? Data())
        }
        try add(Data("\r\n--\(boundary)--\r\n".utf8))
        return target
    }

    func urlSession(
        _ session: URLSession, task: URLSessionTask, didSendBodyData bytesSent: Int64,
        totalBytesSent: Int64, totalBytesExpectedToSend: Int64
    ) {
        guard totalBytesExpectedToSend > 0, task is URLSessionUploadTask else { return }
        let percent = Int(totalBytesSent * 100 / totalBytesExpectedToSend)
        notifyListeners("progress", data: ["id": Int(task.taskDescription ?? "") ?? 0, "percent": percent])
    }

    /// The login goes to the host that was called, and to no other.
    func urlSession(
        _ session: URLSession, task: URLSessionTask, willPerformHTTPRedirection response: HTTPURLResponse,
        newRequest request: URLRequest, completionHandler: @escaping (URLRequest?) -> Void
    ) {
        completionHandler(nil)
    }

    func urlSession(
        _ session: URLSession, didReceive challenge: URLAuthenticationChallenge,
        completionHandler: @escaping (URLSession.AuthChallengeDisposition, URLCredential?) -> Void
    ) {
        let host = challenge.protectionSpace.host
        guard let trust = challenge.protectionSpace.serverTrust, let known = locked({ pins[host] }) else {
            return completionHandler(.performDefaultHandling, nil)
        }
        // Name and dates are checked as ever, only the authorities give way to the known certificates.
        SecTrustSetPolicies(trust, SecPolicyCreateSSL(true, host as CFString))
        SecTrustSetAnchorCertificates(trust, known as CFArray)
        SecTrustSetAnchorCertificatesOnly(trust, true)
        let shown = (SecTrustGetCertificateAtIndex(trust, 0)).map { SecCertificateCopyData($0) as Data }
        let isKnown = known.contains { SecCertificateCopyData($0) as Data == shown }
        if isKnown && SecTrustEvaluateWithError(trust, nil) {
            completionHandler(.useCredential, URLCredential(trust: trust))
        } else {
            completionHandler(.cancelAuthenticationChallenge, nil)
        }
    }

    @discardableResult
    private func locked<T>(_ act: () -> T) -> T {
        lock.lock()
        defer { lock.unlock() }
        return act()
    }
}
