/*
 * Reads the tokens into fonts, colours and maps of styles, and makes the newest look the current
 * one. Styles are then found by name, and an unknown name gets a default style.
 */
#include "engine/interface/InterfaceLook.h"

#include "engine/Log.h"
#include "engine/interface/Texts.h"

namespace engine {

namespace {
InterfaceLook* currentLook = nullptr;

template <class T> void ReadStyles(const Json& from, Map<std::string, T>& into) {
    // The entry "about" is skipped and does not become a style.
    for (const auto& [name, value] : from.Members())
        if (name != "about") ReadJson(value, into.GetOrAdd(name));
}

/*  Tells of a missing one only once.  */
template <class T> const T& FindStyle(Map<std::string, T>& styles, std::string_view name, std::string_view kind) {
    if (const T* const known = styles.Find(name)) return *known;
    Log::Error("[Interface] there is no {0} \"{1}\"", kind, name);
    // The default is stored under the missing name, so the next search finds it and logs nothing.
    return styles.Set(name, T());
}
}

// Members are made in the order of their declaration: tokens has to come first, as fonts and
// colors read from it.
InterfaceLook::InterfaceLook(Json file)
    : tokens(std::move(file))
    , fonts(tokens)
    , colors(tokens) {
    ReadStyles(tokens["surfaces"], surfaces_);
    ReadStyles(tokens["rings"], rings_);
    ReadStyles(tokens["shadows"], shadows_);
    ReadStyles(tokens["motion"], motions_);
    texts.SetLanguage(Texts::Code());
    currentLook = this;
}
InterfaceLook::~InterfaceLook() {
    // A look made later may have taken the place, and must keep it.
    if (currentLook == this) currentLook = nullptr;
}
InterfaceLook* InterfaceLook::Current() { return currentLook; }

const SurfaceStyle& InterfaceLook::Surface(std::string_view name) { return FindStyle(surfaces_, name, "surface"); }
const Border& InterfaceLook::Ring(std::string_view name) { return FindStyle(rings_, name, "ring"); }
const ShadowStyle& InterfaceLook::Shadow(std::string_view name) { return FindStyle(shadows_, name, "shadow"); }
const MotionStyle& InterfaceLook::Motion(std::string_view name) { return FindStyle(motions_, name, "movement"); }

}
