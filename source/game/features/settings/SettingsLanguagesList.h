/*  The languages as rows that code fills, for templates that do not bind a list of LanguageItems.  */
#pragma once

#include "game/ui/lists/ViewList.h"

namespace Quillfen::Liftora {

class SettingsLanguagesListItem : public UIBaseViewListItem {
public:
    void SetLanguageName(std::string name) {
        GenericView()->SetText("languageNameLabel", Words::Plain(std::move(name)));
    }
    void SetLanguageIcon(const std::string& icon) { GenericView()->SetSprite("languageIconImage", icon); }
};

class SettingsLanguagesList : public UIViewSubList<SettingsLanguagesListItem> {};

}
