/*  The signs over the zones of the estate. An anchor stands at each zone, and has a sign for as
    long as the whole estate is seen.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Operation.h"
#include "game/gym/map/GameZone.h"
#include "game/gym/map/ZoneInfoProvider.h"
#include "game/gym/map/ZoneShape.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/widgets/SpritesList.h"

namespace Quillfen::Liftora {

class ZoneSignViewModel : public Component {
public:
    void Show(ZoneInfoProvider& provider, std::string icon, const Vector3& place);

private:
    void OnStart() override { StartRoutine(RefreshEverySecond()); }
    Routine RefreshEverySecond();
    void Refresh();
    void OnSignClicked();

    Setting<float> zoomAtZone_{this, "zoomAtZone", 0.6f};
    Property<std::string> title_{this, "Title"};
    Property<std::string> icon_{this, "Icon"};
    Property<Shared<ZoneSignTemplate>> template_{this, "Template"};
    Property<bool> hasFace_{this, "HasFace"};
    Property<bool> isLocked_{this, "IsLocked"};
    Operation onSignClicked_{this, "OnSignClicked", &ZoneSignViewModel::OnSignClicked};
    Handle<ZoneInfoProvider> provider_;
    Vector3 place_{0};
};

class ZoneSign : public Component {
public:
    /*  A tap leads to the anchor. What stands below the anchor's parent is what the sign names.  */
    void Show(GameZone zone, ZoneInfoProvider& provider, const SceneObject& anchor);
    GameZone Zone() const { return zone_; }
    /*  Of what it names. It is measured when it is first asked for: by then the map shows all roofs.  */
    const ZoneShape& Shape();

private:
    Setting<SpritesList> icons{this, "icons"}; /* by zone */
    Setting<float> shortSignWidth{this, "shortSignWidth", 280};
    GameZone zone_ = GameZone::Gym;
    Handle<const SceneObject> anchor_;
    std::optional<ZoneShape> shape_;
};

class ZoneSignAnchor : public MediatedView {
    void OnStart() override;
    void ShowSigns(bool show);

    Setting<GameZone> gameZone{this, "gameZone"};
    Setting<OverheadIconPrefab> signPrefab{this, "signPrefab", {"ZoneSign"}};
    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
    OverheadIconInstanceHolder<ZoneSign> sign_;
};

}
