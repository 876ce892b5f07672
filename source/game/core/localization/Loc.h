/*  Every word that the player reads, in his language. Code knows the keys, content/BalanceTables/Localization.csv the
    words:

        Loc::Get("idOk")
        Loc::Get("unlockSportClubMessage", level)       // fills in "{0}"
        Loc::Get(timer.TimeLeft())                      // "2 h 05 min"

    A key without a text shows itself as "[key]". A label that only shows a key needs no code: its template says "text":
    "idOk", or a view sets Words::Key("idOk"). Such labels, the fonts and the direction of rows follow by themselves
    when the language changes; texts that code has put together are made anew as the gym reloads.  */
#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Format.h"
#include "game/Common.h"

#include <array>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

class ILocalizationDataProvider;

class Loc {
public:
    struct LocalizationLanguageItem {
        std::string localizedName;  /* as its speakers call it */
        std::string iconId;         /* its flag */
        std::string languageId;     /* as the device calls it */
        std::string localizationId; /* its column in the table of texts, and the player's stored choice */
        std::string point = ".", betweenThousands = ","; /* in its numbers */
        static void Describe(RecordType& record);

        /*  "en" or "ar", for example: by this the engine knows its script. All columns but the English one are named
            so.  */
        std::string_view Code() const;
    };

    Loc();
    static Loc& Instance();

    // Words.
    static std::string Get(std::string_view key) { return Instance()[key]; }
    template <class... Arguments>
        requires(sizeof...(Arguments) > 0)
    static std::string Get(std::string_view key, const Arguments&... arguments) {
        return Instance().Fill(key, std::array{Argument(arguments)...});
    }
    /*  The time in its two largest units.  */
    static std::string Get(TimeSpan time);
    static bool Exists(std::string_view key) { return Instance().texts_.contains(key); }
    /*  For texts whose keys begin alike, such as loading tips. They are sorted by their words.  */
    static int CountWithPrefix(std::string_view prefix);
    static std::string GetWithPrefix(std::string_view prefix, int idx);

    std::string operator[](std::string_view key) const;
    /*  Reports use it, to name things alike for all players.  */
    std::string GetEnglishLocalization(std::string_view key) const;
    /*  Returns the text by languageId, for what is kept and may be read in another language.  */
    std::map<std::string, std::string> GetInAllLanguages(std::string_view key,
                                                         const ILocalizationDataProvider& provider) const;

    // Languages.
    /*  Reads the texts in the player's language; at first that is the device's. What cannot be read leaves what is
        there, with a log line.  */
    void Init(const ILocalizationDataProvider& provider);
    void SetLanguage(std::string_view localizationId, const ILocalizationDataProvider& provider);
    const LocalizationLanguageItem& CurrentLanguageInfo() const { return languages_[current_]; }
    const std::vector<LocalizationLanguageItem>& AllSupportedLanguages() const { return languages_; }

private:
    struct Text {
        std::string current, english;
    };

    void ReadLanguages(const ILocalizationDataProvider& provider);
    void ChooseLanguage();
    void ReadTexts(std::string_view table);
    std::string Fill(std::string_view key, std::span<const Argument> arguments) const;
    std::vector<std::string_view> WithPrefix(std::string_view prefix) const;

    std::vector<LocalizationLanguageItem> languages_; /* never empty */
    size_t current_ = 0;
    bool hasReadLanguages_ = false;
    std::map<std::string, Text, std::less<>> texts_;
};

}
