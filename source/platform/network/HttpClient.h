/*  The one HTTP client of the game. Requests run side by side on one worker thread, which the first of them starts, so
    no frame waits for the network:
        const HttpAnswer answer = co_await http->Send({.address = address});
        if (answer.IsSuccess()) Use(answer.body);
    A POST goes out once, whatever becomes of it, because it may do something each time that it arrives.
    What is being told to a server when the client goes may still arrive, for a second; other requests are dropped.
    It speaks HTTPS only, always checks certificate and name, and follows no redirect. It never throws and logs nothing,
    because addresses may hold secrets.  */
#pragma once

#include "engine/time/Task.h"
#include "platform/Common.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace platform {

enum class HttpMethod { Get, Post };
enum class HttpState { Finished, Error, Aborted, ConnectionTimedOut, TimedOut };

struct ContentType {
    static constexpr const char* ApplicationJson = "application/json";
    static constexpr const char* TextPlain = "text/plain";
    static constexpr const char* OctetStream = "application/octet-stream";
    static constexpr const char* Form = "application/x-www-form-urlencoded";
};

struct HttpRequest {
    static constexpr size_t megabyte = 1 << 20;

    HttpMethod method = HttpMethod::Get;
    std::string address;
    std::string body = {}; /* also with Get */
    std::string contentType = ContentType::ApplicationJson;
    double connectTimeout = 20, timeout = 20; /* seconds; 0 or less is no limit */
    size_t largestAnswer = 8 * megabyte;
};

struct HttpAnswer {
    HttpState state = HttpState::Error;
    int code = -1;
    std::string body = {}, contentType = {};
    std::string reason = {}; /* why it has not finished; never holds the address */

    bool IsSuccess() const { return state == HttpState::Finished && code / 100 == 2; }
    /*  What the log shows: the reason, or the code.  */
    std::string Outcome() const { return reason.empty() ? "HTTP " + std::to_string(code) : reason; }
};

/*  Whether the device has a network over which that address could be reached. Its own address always can.  */
bool HasNetworkFor(const std::string& address);

class HttpClient : public Object {
public:
    HttpClient();
    ~HttpClient() override;

    /*  `onProgress` is told the share of the body that has been sent.  */
    Task<HttpAnswer> Send(HttpRequest request, std::function<void(float)> onProgress = {});

private:
    struct Transfer;
    class Worker;

    std::unique_ptr<Worker> worker_;
    int64_t heldFrame_ = -1;
};

}
