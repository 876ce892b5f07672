/*  The file in which the analytics services of a desktop build end: "journal.jsonl" in the data folder, one line of
    JSON for each call. It never leaves the device.

        {"time":"2026-05-01T12:00:03.0000000Z","service":"analytics","name":"tutorial_step","parameters":[["step",3]]}

    Entries are collected for a few seconds and then written by the background worker. A full file becomes
    "journal.old.jsonl" and replaces the one before.  */
#pragma once

#include "engine/files/Files.h"
#include "platform/analytics/IAnalytics.h"

namespace platform {

class Journal : public Object {
public:
    static constexpr std::string_view fileName = "journal.jsonl", olderFileName = "journal.old.jsonl";
    static constexpr size_t largestFile = 1'000'000; /* bytes */

    struct Entry {
        DateTime time;
        const char* service;
        std::string name;
        GameEventParams parameters;
    };

    /*  The service's name has to be a literal.  */
    void Add(const char* service, std::string name, GameEventParams parameters = {});
    /*  Starts to write what has been collected.  */
    void Flush();

private:
    void OnInjected() override;
    void OnEnd() override;
    Task<> FlushSoon();
    Task<> Write(std::vector<Entry> entries);

    std::vector<Entry> entries_;
    bool hasFailed_ = false;
};

}
