/*  The game's own templates with their words, on a screen that takes touches.  */
#pragma once

#include "engine/Play.h"

#include "engine/container/Context.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"
#include "engine/objects/Layers.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerInput.h"
#include "engine/templates/TemplateLoader.h"
#include "game/app/wiring/Features.h"
#include "game/core/localization/ILocalizationDataProvider.h"
#include "game/core/localization/Loc.h"
#include "game/ui/views/UIGenericView.h"

namespace Quillfen::Liftora {

/* Serves as its own source of localization tables. The private base keeps that role from the
   tests, which reach it through Speak. */
class WindowsPlayTest : public PlayTest, private ILocalizationDataProvider {
protected:
    /* The classes are registered first because templates name them in "is". `look` is a member and
       so already read when its canvas rules are needed here. */
    WindowsPlayTest() {
        Features::RegisterClasses();
        Layers::Read(Json::ReadFile("look/layers.json"));
        Screen::Current().ReadRules(look.tokens["canvas"]);
        context.Start();
    }
    /* Undoes what is shared by the whole program, so that a language set by Speak does not reach
       the next test. */
    ~WindowsPlayTest() override {
        Texts::SetSource(nullptr);
        Loc::Instance() = Loc();
        Preferences::Shared().Remove("LocalizationLanguage");
    }

    void Speak(std::string_view language) { Loc::Instance().SetLanguage(language, *this); }

    /*  An object as a scene of the world would have it.  */
    SceneObject& Place(std::string_view object) {
        TemplateReader reader;
        reader.AddFolder("look/interface/templates");
        /* The snippet is put in as an argument, so its braces stay single; only those of the frame
           around it are doubled for Format. */
        reader.Add("Placed.json", Format(R"({{"world": true, "children": [{0}]}})", object));
        /* Replaces the loader of the previous call, so each call reads the templates afresh and
           "Placed" means the latest snippet. */
        templates = std::make_unique<TemplateLoader>(std::move(reader));
        return *World::Copy(*templates->Get("Placed")).Children().front();
    }
    /*  Shows an object of the interface, on a canvas of its own.  */
    SceneObject& Show(std::string_view object) {
        const char* const canvas = R"({{"world": false, "components": [{{"is": "Canvas"}}], "children": [{0}]}})";
        /* Place returns the canvas, and its first child is the object asked for. */
        return *Place(Format(canvas, object)).Children().front();
    }

    void PutFingerOn(const SceneObject& object) {
        /* A frame passes first so that the rectangle is up to date when its middle is taken, and
           another after the touch so that it is noticed. The object needs a rectangle. */
        Frames(1);
        const Rectangle& rectangle = *object.GetRectangle();
        PointerInput::Current().Touch(0, Vector2(rectangle.ToScreen(rectangle.Bounds().Middle(), nullptr)));
        Frames(1);
    }
    void LiftFinger() {
        PointerInput::Current().LiftTouch(0);
        Frames(1);
    }
    void Tap(const SceneObject& object) {
        PutFingerOn(object);
        LiftFinger();
    }

    /*  What the player reads there; "-" while it is not to be seen.  */
    static std::string Read(const UIGenericView& view, std::string_view alias) {
        /* The alias has to lead to a Text, as the result is used unchecked. */
        const Text& text = *view.GetComponent<Text>(alias);
        return text.GetObject().IsActiveInScene() ? text.Shown() : "-";
    }
    /*  An action that leaves its name in `calls`.  */
    Delegate<void()> Note(const char* name) {
        return {&context, [this, name] { calls.emplace_back(name); }};
    }

    InterfaceLook look{Json::ReadFile("look/interface/tokens.json")};
    std::unique_ptr<TemplateLoader> templates;
    Context context;
    std::vector<std::string> calls;

private:
    std::string LanguagesData() const override { return *ReadText("content/BalanceTables/LocalizationLanguages.csv"); }
    std::string LocalizationData() const override { return *ReadText("content/BalanceTables/Localization.csv"); }
};

}
