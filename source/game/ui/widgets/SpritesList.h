/*  Pictures that go by numbers: a set of look/interface/icons.csv, by its column "index". A template names the set:

        Setting<SpritesList> iconsImages{this, "iconsImages"};          // "iconsImages": "over people"
        icon->SetIcon(iconsImages()[state]);                            // "over people/Happy"  */
#pragma once

#include "engine/records/Convert.h"
#include "engine/values/Collections.h"
#include "game/Common.h"

#include <memory>
#include <string>

namespace Quillfen::Liftora {

/*  The keys of a set by their numbers; none for a set without any. The table is read once.  */
std::shared_ptr<const Map<int, std::string>> NumberedIcons(std::string_view set);

class SpritesList {
public:
    SpritesList() = default;
    /*  A set without numbered pictures is an error in the log.  */
    explicit SpritesList(std::string set);

    const std::string& Name() const { return set_; }
    /*  The name of an icon. Empty, which shows nothing, where no picture has that number.  */
    std::string operator[](int index) const;

private:
    std::string set_;
    std::shared_ptr<const Map<int, std::string>> keys_;
};

}

template <> struct engine::Converter<Quillfen::Liftora::SpritesList> {
    static void Read(const Json& from, Quillfen::Liftora::SpritesList& into, Reading& reading);
    static Json Write(const Quillfen::Liftora::SpritesList& value, Writing&) { return value.Name(); }
};
