/*  Keeps what the program says in "log.txt" of a folder, for reports of problems. Each run begins a new file, and so
    does one that has grown too large; the file before it stays as "log_before.txt".

        const LogFile log(Folders::Persistent(), LogFile::Console::Troubles);   // for as long as it lives  */
#pragma once

#include "engine/Log.h"
#include "engine/files/Files.h"

#include <cstdio>
#include <memory>

namespace engine {

class LogFile {
public:
    enum class Console { Troubles, All };
    static constexpr size_t largest = 1 << 20;

    /*  Without a folder, or where nothing can be written, only the console hears.  */
    LogFile(FilePath folder, Console console);
    ~LogFile();
    LogFile(const LogFile&) = delete;

    /*  Both files of that folder, the older one first.  */
    static Bytes ReadAll(const FilePath& folder);

private:
    struct Closer {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };
    void Begin();
    void Write(Log::Level level, const std::string& line);

    const FilePath folder_;
    const Console console_;
    std::unique_ptr<std::FILE, Closer> file_;
    size_t size_ = 0;
    Log::Sink before_;
};

}
