/*  Fills objects from the configuration. Each says which of its members has which key:

        void WheelOfFortuneConfig::Configure(ConfigTypeFiller& config) {
            config.Document("WheelOfFortune", general);  // one JSON document
            config.Documents("features", features);      // the lists of all keys that begin so, one after the other
            config.Table("costumes", costumes);          // rows; of a map by their "id", or by several columns
            config.Text("terms_of_use", termsOfUse);
        }

    A text of the remote service that cannot be read, or breaks the rule given with it (TableRules.h), leaves its place
    to the shipped copy, and if that is no better, the member keeps what it has. One log line each time says why, with
    the line or the place in the document.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/records/Table.h"
#include "game/Common.h"
#include "game/core/config/TableRules.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

class ConfigFetcher;
class IConfigurable;

class ConfigTypeFiller : public Object {
    using NoRule = decltype(TableRules::None);

public:
    void Fill(IConfigurable& object);

    template <class T, class Rule = NoRule> void Document(std::string_view key, T& into, Rule rule = {}) {
        Apply(key, into, rule, [&](const std::string& text) {
            T read{};
            documents_.Read(ParseDocument(text), read, key);
            return read;
        });
    }
    template <class T> void Documents(std::string_view prefix, std::vector<T>& into) {
        into.clear();
        for (const std::string& key : KeysWith(prefix)) {
            std::vector<T> part;
            Document(key, part);
            std::move(part.begin(), part.end(), std::back_inserter(into));
        }
    }
    /*  The same for rows that do not need each other: one that cannot be read is left out, with a log line.  */
    template <class T> void Rows(std::string_view prefix, std::vector<T>& into) {
        into.clear();
        for (const std::string& key : KeysWith(prefix))
            ReadEachRow(key, [&](const Json& row, const std::string& place) {
                T read{};
                documents_.Read(row, read, place);
                into.push_back(std::move(read));
            });
    }
    template <class T, class Rule = NoRule> void Table(std::string_view key, std::vector<T>& into, Rule rule = {}) {
        Apply(key, into, rule, [&](const std::string& text) { return engine::Table(text, cells_, key).Rows<T>(); });
    }
    template <class K, class T, class Rule = NoRule> void Table(std::string_view key, Map<K, T>& into, Rule rule = {}) {
        Apply(key, into, rule, [&](const std::string& text) {
            engine::Table table(text, cells_, key);
            if constexpr (Described<K>)
                return table.ByKey<K, T>();
            else
                return table.ById<K, T>();
        });
    }
    void Text(std::string_view key, std::string& into);
    /*  How many rows the shipped table has, 0 if there is none: a rule may compare that of the service with it.  */
    size_t CountShippedRows(std::string_view key) const;

private:
    void Apply(std::string_view key, auto& into, const auto& rule, const auto& parse) const {
        TrySources(key, [&](const std::string& text) {
            auto read = parse(text);
            rule(read);
            into = std::move(read);
        });
    }
    void TrySources(std::string_view key, const std::function<void(const std::string& text)>& read) const;
    void ReadEachRow(std::string_view key,
                     const std::function<void(const Json& row, const std::string& place)>& read) const;
    static Json ParseDocument(std::string_view text);
    std::vector<std::string> KeysWith(std::string_view prefix) const;

    Inject<ConfigFetcher> fetcher{this};
    Serializer documents_ = Serializer(Rules::Configuration).TellUnread();
    Serializer cells_ = Serializer(Rules::Table).TellUnread();
};

}
