/*
 * Sends a request to a listening socket that never answers, and checks that the engine keeps
 * running frames without sleeping on the network until the request times out.
 */
#include "platform/network/HttpClient.h"
#include "engine/Engine.h"
#include "engine/LogLines.h"

#include <netinet/in.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

namespace platform {
namespace {

/*  How often this thread has gone to sleep of its own accord.  */
long CountSleeps() {
    rusage usage{};
    getrusage(RUSAGE_THREAD, &usage);
    return usage.ru_nvcsw;
}

TEST(HttpClientTest, NoFrameWaitsForAServerThatSaysNothing) {
    const int mute = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    // Port 0 lets the system choose a free one, which getsockname reads back.
    bind(mute, reinterpret_cast<sockaddr*>(&address), size);
    // The system completes connections to a listening socket by itself, so the client gets through
    // and then waits for words that never come.
    listen(mute, 1);
    getsockname(mute, reinterpret_cast<sockaddr*>(&address), &size);

    const LogLines log; // there are no settings here
    Engine engine;
    HttpClient http;
    const Task<HttpAnswer> asked =
        http.Send({.address = Format("https://127.0.0.1:{0}/", ntohs(address.sin_port)), .timeout = 0.5});
    const long sleepsBefore = CountSleeps();
    int frames = 0;
    for (; !asked.IsDone(); ++frames) engine.RunFrame();
    // In 1000 frames, at most 49 sleeps pass.
    EXPECT_LT(CountSleeps() - sleepsBefore, frames / 20) << "in " << frames << " frames";
    EXPECT_EQ(asked.Result().state, HttpState::ConnectionTimedOut);
    close(mute);
}

}
}
