/*  Makes one overhead icon from its template and knows it from then on. The icon is switched off at first; it is shown
    by its owner, or by the actor that it is handed to.

        Setting<OverheadIconPrefab> iconPrefab{this, "iconPrefab"};     // "GuestIcon", or a map with overrides
        OverheadIconInstanceHolder<SingleActionIcon> holder(iconPrefab(), this);
        OverheadUIDataBuildings{state}.ApplyData(*holder.instance);
        holder->OnClick().Add(this, &Mailbox::Open);
        holder.SetActive(true);  */
#pragma once

#include "game/ui/overhead/OverheadUIIcon.h"

namespace Quillfen::Liftora {

/*  The template of an icon, and what is changed in it.  */
struct OverheadIconPrefab {
    std::string prefab;
    std::optional<SortingLayer> sortingLayer = {};
    std::optional<bool> scaleDownInDistance = {}, scaleDownInGlobalView = {};
    bool keepToScreen = false;
    Vector4 additionalOffset{0};
    std::string directionArrow = {}; /* the template of an arrow that points up */
    float distanceToVisible = 0;
};

class OverheadIconHolderBase {
public:
    explicit operator bool() const { return bool(icon); }
    /*  These do nothing without an icon.  */
    void SetActive(bool active) const;
    void CleanUp();

    Handle<OverheadUIIcon> icon;
    /*  An actor that lets go of such an icon only switches it off; any other it destroys.  */
    bool persistent = false;

protected:
    /*  Logs what is missing, and then makes nothing.  */
    void Make(const OverheadIconPrefab& prefab, Component* owner);
};

template <class IconView> class OverheadIconInstanceHolder : public OverheadIconHolderBase {
public:
    OverheadIconInstanceHolder() = default;
    explicit OverheadIconInstanceHolder(const OverheadIconPrefab& prefab, Component* owner = nullptr,
                                        bool isPersistent = false) {
        Instantiate(prefab, owner, isPersistent);
    }
    /*  Does nothing while it has an icon.  */
    void Instantiate(const OverheadIconPrefab& prefab, Component* owner, bool isPersistent) {
        if (icon) return;
        persistent = isPersistent;
        Make(prefab, owner);
        instance = icon ? icon->GetObject().template Get<IconView>() : nullptr;
    }
    IconView* operator->() const { return &*instance; }

    Handle<IconView> instance;
};

/*  Holds an icon that has no component of its own kind.  */
using OverheadIconInstanceHolderTransform = OverheadIconInstanceHolder<OverheadUIIcon>;

}

template <> struct engine::Converter<Quillfen::Liftora::OverheadIconPrefab> {
    static void Read(const Json& from, Quillfen::Liftora::OverheadIconPrefab& into, Reading& reading);
    static Json Write(const Quillfen::Liftora::OverheadIconPrefab& value, Writing&) { return value.prefab; }
};
