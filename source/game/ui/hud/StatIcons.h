/*  Small widgets of the panels and windows about a machine: its stars, and what an exercise gives.  */
#pragma once

#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

class StarsIcon : public UIGenericBehaviour {
public:
    /*  Shows so many of its three stars; below 1 the whole widget is hidden.  */
    void SetLevel(int level) {
        GetObject().SetActive(level >= 1);
        if (level >= 1)
            for (int star = 1; star <= 3; ++star) SetStarActive(star, star <= level);
    }
    void SetStarActive(int star, bool active) { GenericView()->SetActive("Star" + std::to_string(star), active); }
};

class StatIcon : public UIGenericBehaviour {
public:
    void SetSpriteStatIcon(std::string icon) { GenericView()->SetSprite("StatIcon", std::move(icon)); }
    /*  Nothing shipped uses it yet.  */
    void SetActiveStatIcon(bool active) { GenericView()->SetActive("StatIcon", active); }
    void SetTxtStatAmount(std::string text) { GenericView()->SetText("StatAmount", std::move(text)); }
    /*  Nothing shipped uses it yet.  */
    void SetActiveStatAmount(bool active) { GenericView()->SetActive("StatAmount", active); }
};

class StatsGrid : public UIGenericBehaviour {
public:
    /*  It has two; none for any other index.  */
    Found<StatIcon> GetIcon(int index) const {
        if (index != 0 && index != 1) return nullptr;
        return GenericView()->GetComponent<StatIcon>(index == 0 ? "Stat1" : "Stat2");
    }
};

}
