/*  Fills objects from the configuration. Each says which of its members has which key:

        void WheelOfFortuneConfig::Configure(ConfigTypeFiller& config) {
            config.Document("WheelOfFortune", general);          // one JSON document
            config.Documents("offers", specialOffers);           // the lists of all keys that begin so, one after the other
            config.Table("costumes", costumes);                  // rows; of a map by its "id", or by a key made of several columns
            config.Text("terms_of_use", termsOfUse);
        }

    A text of the remote service that cannot be read leaves its place to the shipped copy, and if that cannot be read either, the
    member keeps what it has. One log line each time says why, with the line or the place in the document.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/records/Table.h"
#include "game/Common.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

class ConfigFetcher;
class IConfigurable;

class ConfigTypeFiller : public Object {
public:
    void Fill(IConfigurable& object);

    template <class T> void Document(std::string_view key, T& into) {
        Apply(key, [&](const std::string& text) {
            T read{};
            documents_.Read(Json::Parse(text), read, key);
            into = std::move(read);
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
    template <class T> void Table(std::string_view key, std::vector<T>& into) {
        Apply(key, [&](const std::string& text) { into = engine::Table(text, cells_, key).Rows<T>(); });
    }
    template <class K, class T> void Table(std::string_view key, Map<K, T>& into) {
        Apply(key, [&](const std::string& text) {
            engine::Table table(text, cells_, key);
            if constexpr (Described<K>)
                into = table.ByKey<K, T>();
            else
                into = table.ById<K, T>();
        });
    }
    void Text(std::string_view key, std::string& into);

private:
    void Apply(std::string_view key, const std::function<void(const std::string& text)>& read) const;
    std::vector<std::string> KeysWith(std::string_view prefix) const;

    Inject<ConfigFetcher> fetcher{this};
    Serializer documents_ = Serializer(Rules::Configuration).TellUnread();
    Serializer cells_ = Serializer(Rules::Table).TellUnread();
};

}
