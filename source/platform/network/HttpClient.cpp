/*
 * Each request lives in a Transfer that the main thread and a worker thread share. Send queues it
 * with the Worker, whose loop opens a curl handle for it, drives it through one multi handle, and
 * at the end fills in the answer and sets `isDone`. Send looks at that flag once a frame and then
 * moves the answer out. The lock guards the waiting list and the finish signal; `running_` belongs
 * to the worker's thread alone and needs none. Closing the Worker joins that thread before the
 * multi handle goes.
 */
#include "platform/network/HttpClient.h"

#include "engine/files/Settings.h"
#include "engine/files/SharedLibrary.h"
#include "engine/time/Clock.h"
#include "platform/ServiceSettings.h"

#include <atomic>
#include <condition_variable>
#include <csignal>
#include <mutex>
#include <thread>

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

namespace platform {

namespace {
/*  The library is loaded with the first request, because most players never send one.  */
const SharedLibrary curl("libcurl.so.4");
// Within this namespace these names hide the functions of curl's header, so the plain calls below
// go through these objects.
const LateFunction<::curl_easy_cleanup> curl_easy_cleanup{curl, "curl_easy_cleanup"};
const LateFunction<::curl_easy_getinfo> curl_easy_getinfo{curl, "curl_easy_getinfo"};
const LateFunction<::curl_easy_init> curl_easy_init{curl, "curl_easy_init"};
const LateFunction<::curl_easy_setopt> curl_easy_setopt{curl, "curl_easy_setopt"};
const LateFunction<::curl_easy_strerror> curl_easy_strerror{curl, "curl_easy_strerror"};
const LateFunction<::curl_free> curl_free{curl, "curl_free"};
const LateFunction<::curl_global_init> curl_global_init{curl, "curl_global_init"};
const LateFunction<::curl_multi_add_handle> curl_multi_add_handle{curl, "curl_multi_add_handle"};
const LateFunction<::curl_multi_cleanup> curl_multi_cleanup{curl, "curl_multi_cleanup"};
const LateFunction<::curl_multi_info_read> curl_multi_info_read{curl, "curl_multi_info_read"};
const LateFunction<::curl_multi_init> curl_multi_init{curl, "curl_multi_init"};
const LateFunction<::curl_multi_perform> curl_multi_perform{curl, "curl_multi_perform"};
const LateFunction<::curl_multi_poll> curl_multi_poll{curl, "curl_multi_poll"};
const LateFunction<::curl_multi_remove_handle> curl_multi_remove_handle{curl, "curl_multi_remove_handle"};
const LateFunction<::curl_multi_setopt> curl_multi_setopt{curl, "curl_multi_setopt"};
const LateFunction<::curl_multi_wakeup> curl_multi_wakeup{curl, "curl_multi_wakeup"};
const LateFunction<::curl_slist_append> curl_slist_append{curl, "curl_slist_append"};
const LateFunction<::curl_slist_free_all> curl_slist_free_all{curl, "curl_slist_free_all"};
const LateFunction<::curl_url> curl_url{curl, "curl_url"};
const LateFunction<::curl_url_cleanup> curl_url_cleanup{curl, "curl_url_cleanup"};
const LateFunction<::curl_url_get> curl_url_get{curl, "curl_url_get"};
const LateFunction<::curl_url_set> curl_url_set{curl, "curl_url_set"};

// Compares only the host that curl parses out, so port and path do not matter; an IPv6 host keeps
// its brackets. An address that curl cannot parse counts as not loopback.
bool IsLoopback(const std::string& address) {
    const std::unique_ptr<CURLU, decltype(curl_url_cleanup)&> parts(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) return false;
    if (curl_url_get(parts.get(), CURLUPART_HOST, &text, 0) != CURLUE_OK) return false;
    const std::string host = text;
    curl_free(text);
    return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}

// 1.5 becomes 1500, a negative value 0, and more than a day 86400000, which fits even a 32-bit
// long.
long Milliseconds(double seconds) { return static_cast<long>(std::clamp(seconds, 0.0, 86400.0) * 1000); }
}

bool HasNetworkFor(const std::string& address) {
    ifaddrs* first = nullptr;
    // The order matters: IsLoopback calls into the library, so its presence is tested first.
    if (!curl.IsThere() || IsLoopback(address) || getifaddrs(&first) != 0)
        return true; // in doubt the request finds out
    bool isUp = false;
    // Comparing the two masked flags with IFF_RUNNING alone asks two things at once: the interface
    // is running, and it is not the loopback.
    for (const ifaddrs* each = first; each; each = each->ifa_next)
        isUp |= (each->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
    freeifaddrs(first);
    return isUp;
}

/*  The main thread reads the answer only once it is done; until then all but the atomics are the worker's.  */
struct HttpClient::Transfer {
    HttpRequest request;
    std::string caFile;
    HttpAnswer answer;
    std::atomic<float> sentShare = 0;
    std::atomic<bool> isDone = false;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;

    static size_t Receive(char* bytes, size_t, size_t count, void* self) {
        Transfer& transfer = *static_cast<Transfer*>(self);
        // Taking fewer bytes than offered makes curl fail with CURLE_WRITE_ERROR, which Close
        // reports as too large. With a limit of 10 and 8 bytes held, a piece of 2 is taken and one
        // of 3 refused.
        if (transfer.answer.body.size() + count > transfer.request.largestAnswer) return 0;
        transfer.answer.body.append(bytes, count);
        return count;
    }

    static int NoteProgress(void* self, curl_off_t, curl_off_t, curl_off_t total, curl_off_t sent) {
        // The total is 0 while there is nothing to upload, and must not divide. 512 of 2048 bytes
        // give 0.25.
        if (total > 0) static_cast<Transfer*>(self)->sentShare = static_cast<float>(sent) / static_cast<float>(total);
        return 0;
    }

    // Runs on the worker's thread. Curl keeps the plain pointer `this` for its callbacks, so the
    // Transfer has to stay alive until Close; its entry in `running_` sees to that.
    void Open() {
        handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "https");
        curl_easy_setopt(handle, CURLOPT_PATH_AS_IS, 1L);
        // Curl may otherwise use signals to time out name lookups, which does not suit a program
        // with several threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, Milliseconds(request.connectTimeout));
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, Milliseconds(request.timeout));
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, &NoteProgress);
        curl_easy_setopt(handle, CURLOPT_XFERINFODATA, this);
        curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
        if (IsLoopback(request.address)) curl_easy_setopt(handle, CURLOPT_PROXY, "");
        if (!caFile.empty()) curl_easy_setopt(handle, CURLOPT_CAINFO, caFile.c_str());
        // On a kept connection that the server has closed meanwhile, the library would send it a second time.
        if (request.method == HttpMethod::Post) curl_easy_setopt(handle, CURLOPT_FRESH_CONNECT, 1L);
        if (request.method == HttpMethod::Post || !request.body.empty()) AttachBody();
    }

    void AttachBody() {
        // The explicit size lets the body contain zero bytes. Curl does not copy what
        // CURLOPT_POSTFIELDS points to, so `request.body` must not change while the transfer runs.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.c_str());
        // Setting the post fields has turned the request into a POST; this gives a Get with a body
        // its own verb back.
        if (request.method == HttpMethod::Get) curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, "GET");
        // A header without a value removes the one that the library would add by itself.
        const std::string type = request.body.empty() ? "Content-Type:" : "Content-Type: " + request.contentType;
        headers = curl_slist_append(curl_slist_append(nullptr, type.c_str()), "Expect:");
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
    }

    HttpState StateAfter(CURLcode result) const {
        if (result == CURLE_OK) return HttpState::Finished;
        if (result == CURLE_ABORTED_BY_CALLBACK) return HttpState::Aborted;
        if (result != CURLE_OPERATION_TIMEDOUT) return HttpState::Error;
        // The pretransfer time stays 0 until the connection is ready. A timeout with 0 is thus
        // ConnectionTimedOut, and one with 150000 microseconds is TimedOut.
        curl_off_t connectedAfter = 0;
        curl_easy_getinfo(handle, CURLINFO_PRETRANSFER_TIME_T, &connectedAfter);
        return connectedAfter > 0 ? HttpState::TimedOut : HttpState::ConnectionTimedOut;
    }

    void Close(CURLcode result) {
        long code = 0;
        const char* type = nullptr;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
        curl_easy_getinfo(handle, CURLINFO_CONTENT_TYPE, &type);
        answer.state = StateAfter(result);
        // Without any response the code is 0, and the answer keeps its -1. The content type
        // belongs to the handle, so it is copied before the cleanup below.
        if (code != 0) answer.code = static_cast<int>(code);
        if (type) answer.contentType = type;
        if (result != CURLE_OK) {
            answer.reason = result == CURLE_WRITE_ERROR ? "The answer is too large" : curl_easy_strerror(result);
            answer.body = {};
        }
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }
};

class HttpClient::Worker {
    static constexpr std::chrono::seconds longestFarewell{1};

public:
    Worker() {
        // A static, so that the global setup runs once in the program, however many Workers
        // follow, and before the first multi handle.
        [[maybe_unused]] static const CURLcode once = curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        curl_multi_setopt(multi_, CURLMOPT_MAX_HOST_CONNECTIONS, 8L); // a list of players asks for all their pictures
        thread_ = std::thread(&Worker::Run, this);
    }

    ~Worker() {
        // The flag comes before the wakeup, or the thread could go back to sleep for up to a
        // minute and keep join waiting.
        isClosing_ = true;
        curl_multi_wakeup(multi_);
        thread_.join();
        curl_multi_cleanup(multi_);
    }

    void Add(std::shared_ptr<Transfer> transfer) {
        const std::lock_guard guard(lock_);
        waiting_.push_back(std::move(transfer));
        // A wakeup that comes while the worker is not polling ends its next poll at once, so a
        // transfer added in between does not lie there for a minute.
        curl_multi_wakeup(multi_);
    }

    void WaitFor(const Transfer& transfer, std::chrono::microseconds atMost) {
        std::unique_lock guard(lock_);
        finished_.wait_for(guard, atMost, [&transfer] { return transfer.isDone.load(); });
    }

private:
    void Run() {
        sigset_t all; // signals are the main thread's, and a broken connection must not end the program
        sigfillset(&all);
        pthread_sigmask(SIG_BLOCK, &all, nullptr);
        while (!isClosing_) Advance(std::chrono::minutes(1));
        using Time = std::chrono::steady_clock;
        const Time::time_point end = Time::now() + longestFarewell;
        // One round runs in any case, so that what was added just before the end is still started.
        // Further rounds follow only while a POST is running and the second is not over.
        do Advance(std::chrono::milliseconds(10));
        while (IsTelling() && Time::now() < end);
        while (!running_.empty()) Finish(running_.begin()->first, CURLE_ABORTED_BY_CALLBACK);
    }

    void Advance(std::chrono::milliseconds atMost) {
        StartWaiting();
        int count = 0;
        curl_multi_perform(multi_, &count);
        // Finish removes the handle, which invalidates `message`; its fields are therefore read as
        // arguments before the call and not touched after it.
        while (const CURLMsg* const message = curl_multi_info_read(multi_, &count))
            if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
        curl_multi_poll(multi_, nullptr, 0, static_cast<int>(atMost.count()), nullptr);
    }

    bool IsTelling() const {
        return std::ranges::any_of(running_,
                                   [](const auto& each) { return each.second->request.method == HttpMethod::Post; });
    }

    void StartWaiting() {
        // The list is swapped out under the lock and opened without it, so Add on the main thread
        // never waits for curl's setup.
        std::unique_lock guard(lock_);
        const auto transfers = std::exchange(waiting_, {});
        guard.unlock();
        for (const std::shared_ptr<Transfer>& transfer : transfers) {
            transfer->Open();
            running_[transfer->handle] = transfer;
            curl_multi_add_handle(multi_, transfer->handle);
        }
    }

    void Finish(CURL* handle, CURLcode result) {
        // Taking the entry out first also lets the last loop of Run end, which finishes transfers
        // until `running_` is empty.
        const std::shared_ptr<Transfer> transfer = running_.extract(handle).mapped();
        curl_multi_remove_handle(multi_, handle);
        transfer->Close(result);
        const std::lock_guard guard(lock_);
        // Set only after Close, because from here on the main thread may move the answer away.
        // Holding the lock keeps the signal from slipping between the test and the sleep in
        // WaitFor.
        transfer->isDone = true;
        finished_.notify_all();
    }

    CURLM* multi_ = nullptr;
    std::mutex lock_;
    std::condition_variable finished_;
    std::vector<std::shared_ptr<Transfer>> waiting_;
    std::map<CURL*, std::shared_ptr<Transfer>> running_;
    std::atomic<bool> isClosing_ = false;
    std::thread thread_;
};

HttpClient::HttpClient() = default;
HttpClient::~HttpClient() = default;

Task<HttpAnswer> HttpClient::Send(HttpRequest request, std::function<void(float)> onProgress) {
    if (!curl.IsThere()) co_return HttpAnswer{.reason = "libcurl4 is not installed"};
    const auto transfer = std::make_shared<Transfer>();
    transfer->request = std::move(request);
    transfer->caFile = SettingsOf<ServiceSettings>().caFile;
    if (!worker_) worker_ = std::make_unique<Worker>();
    worker_->Add(transfer);

    float toldShare = 0;
    for (bool isDone = false; !isDone;) {
        co_await NextFrame();
        // Without a window frames race, and every time limit of the game would be over before a real answer came.
        const Clock& clock = Clock::Current();
        // `heldFrame_` is shared by all requests, so several of them hold one frame only once, for
        // at most 16666 microseconds.
        if (clock.IsStepped() && !transfer->isDone && std::exchange(heldFrame_, clock.Frame()) != clock.Frame())
            worker_->WaitFor(*transfer, std::chrono::microseconds(1'000'000 / 60));
        // Read before the share: once this is true the last share has been written too, and is
        // still told before the loop ends.
        isDone = transfer->isDone;
        if (onProgress && transfer->sentShare > toldShare) onProgress(toldShare = transfer->sentShare);
    }
    co_return std::move(transfer->answer);
}

}
