/*  Small things that the device remembers, apart from the save: the language, the loudness, when something was last
    shown. Texts and whole numbers under a name.

        Preferences& preferences = Preferences::Shared();
        preferences.Set("LocalizationLanguage", "de");
        preferences.Write();                            // at the latest done as the engine ends  */
#pragma once

#include "engine/files/Files.h"
#include "engine/records/Json.h"

#include <string>
#include <string_view>

namespace engine {

class Preferences {
public:
    /*  Without a file they last as long as the object. They start anew if the file and its backup are damaged.  */
    explicit Preferences(FilePath file = {});
    /*  The preferences that are kept in the persistent folder.  */
    static Preferences& Shared();

    const FilePath& File() const { return file_; }
    /*  Takes what the file holds now in place of all that was set.  */
    void Read();

    bool Has(std::string_view name) const { return values_.Has(name); }
    std::string Text(std::string_view name, std::string_view otherwise = "") const {
        return values_[name].Text(otherwise);
    }
    int Whole(std::string_view name, int otherwise = 0) const;
    void Set(std::string_view name, std::string_view text) { Put(name, text); }
    void Set(std::string_view name, int whole) { Put(name, whole); }
    void Remove(std::string_view name);
    void Clear();
    /*  Writes the file if anything has changed. False if that has failed, which is logged
        and tried again the next time.  */
    bool Write();
    /*  The same without waiting for the disk.  */
    void WriteInBackground();

private:
    void Put(std::string_view name, Json value);

    FilePath file_;
    Json values_ = Json::Map();
    bool changed_ = false;
};

}
