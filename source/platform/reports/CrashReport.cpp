#include "platform/reports/CrashReport.h"

#include "engine/Facts.h"
#include "platform/reports/CrashMetadata.h"

#ifdef __GLIBC__
#include <array>
#include <csignal>
#include <cstring>
#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>
#endif

namespace platform {

#ifdef __GLIBC__
namespace {
std::string reportPath;

void WriteLine(int file, std::string_view name, std::string_view text) {
    for (const std::string_view part : {name, std::string_view(": "), text, std::string_view("\n")})
        std::ignore = write(file, part.data(), part.size());
}

/*  The heap may be damaged: nothing here takes memory, and what could fail comes last.  */
void OnCrash(int signal) {
    if (const int file = open(reportPath.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600); file >= 0) {
        WriteLine(file, "Signal", sigabbrev_np(signal));
        std::array<void*, 64> calls;
        backtrace_symbols_fd(calls.data(), backtrace(calls.data(), calls.size()), file);
        WriteLine(file, "Version", Facts::Current().version);
        for (const auto& [name, text] : CrashMetadata::All()) WriteLine(file, name, text);
        close(file);
    }
    raise(signal); // once this has returned; by then the signal does what it always did
}
}
#endif

void ReportCrashesIn([[maybe_unused]] const FilePath& folder) {
#ifdef __GLIBC__
    reportPath = folder / "crash.txt";
    void* first;
    backtrace(&first, 1); // the first call loads a library

    static std::array<char, 64 << 10> stack; // the usual one may be what has run out
    const stack_t own{.ss_sp = stack.data(), .ss_flags = 0, .ss_size = stack.size()};
    sigaltstack(&own, nullptr);
    for (const int signal : {SIGABRT, SIGBUS, SIGFPE, SIGILL, SIGSEGV}) {
        struct sigaction now;
        if (sigaction(signal, nullptr, &now) != 0 || now.sa_handler != SIG_DFL) continue;
        now.sa_handler = OnCrash;
        now.sa_flags = static_cast<int>(SA_ONSTACK | SA_RESETHAND);
        sigaction(signal, &now, nullptr);
    }
#endif
}

}
