/*  The languages as rows that code fills, for templates that do not bind a list of LanguageItems.
    Nothing shipped uses it yet.  */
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

/*  The list of them. Nothing shipped uses it yet.  */
class SettingsLanguagesList : public UIViewSubList<SettingsLanguagesListItem> {};

}
