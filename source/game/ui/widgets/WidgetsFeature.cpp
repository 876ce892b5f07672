/*
 * Makes the widget classes known to the engine by name. The feature object carries a pointer to
 * RegisterClasses, and whoever runs the feature calls it; nothing is registered merely by linking
 * this code.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/widgets/AddressableViews.h"
#include "game/ui/widgets/AnimatedCounter.h"
#include "game/ui/widgets/CurrenciesListView.h"
#include "game/ui/widgets/TextWithImage.h"
#include "game/ui/widgets/ToggleGroupWithEvents.h"
#include "game/ui/widgets/TooltipView.h"
#include "game/ui/widgets/UISelectableSprite.h"
#include "game/ui/widgets/ValueWidgets.h"
#include "game/ui/widgets/ViewTools.h"

namespace Quillfen::Liftora {

namespace {
// Each string is written out by hand and does not follow from the C++ name or namespace:
// AutoScroller lives in Quillfen::Liftora but is registered under
// "Quillfen.Liftora.View.UI.Utils". Renaming or moving a class therefore leaves its registered
// name as it was, and a lookup by name depends on the exact string. A new component needs its own
// line here as well as the include of its header.
void RegisterClasses() {
    Register<AddressableGroupController>("AddressableGroupController");
    Register<AddressableGroupView>("Quillfen.Liftora.Utils.AddressableService.Game.AddressableGroupView");
    Register<AddressableLazyView>("Quillfen.Liftora.Utils.AddressableService.Game.AddressableLazyView");
    Register<AnimatedCounter>("Quillfen.Liftora.View.UI.AnimatedCounter");
    Register<ButtonShowHide>("Quillfen.Liftora.View.UI.ButtonShowHide");
    Register<IncDecControl>("Quillfen.Liftora.View.UI.IncDecControl");
    Register<ProfileIdIndicator>("Quillfen.Liftora.View.UI.ProfileIdIndicator");
    Register<SliderWithValue>("Quillfen.Liftora.View.UI.SliderWithValue");
    Register<TextWithImage>("Quillfen.Liftora.View.UI.TextWithImage");
    Register<TooltipView>("Quillfen.Liftora.View.UI.TooltipView");
    Register<CurrenciesListView>("Quillfen.Liftora.View.UI.Components.CurrenciesListView");
    Register<AutoScroller>("Quillfen.Liftora.View.UI.Utils.AutoScroller");
    Register<Bump>("Quillfen.Liftora.View.UI.Utils.Bump");
    Register<BumpOnStart>("Quillfen.Liftora.View.UI.Utils.BumpOnStart");
    Register<CanvasGroupHider>("Quillfen.Liftora.View.UI.Utils.CanvasGroupHider");
    Register<LongTextView>("Quillfen.Liftora.View.UI.Utils.LongTextView");
    Register<PositionFollower>("Quillfen.Liftora.View.UI.Utils.PositionFollower");
    Register<PunchOnEnable>("Quillfen.Liftora.View.UI.Utils.PunchOnEnable");
    Register<ScrollListLocker>("Quillfen.Liftora.View.UI.Utils.ScrollListLocker");
    Register<TabSwitcher>("Quillfen.Liftora.View.UI.Utils.TabSwitcher");
    Register<TooltipPresenter>("Quillfen.Liftora.Presentation.Facades.TooltipPresenter");
    Register<ToggleGroupWithEvents>("Quillfen.Liftora.View.ToggleGroupWithEvents");
    Register<UISelectableSprite>("Quillfen.Liftora.View.PrefabResources.UISelectableSprite");
    Register<UISpriteSelector>("Quillfen.Liftora.View.PrefabResources.UISpriteSelector");
}
}

// A const at namespace scope is visible only in its own source file by default; `extern` lets
// other code refer to it. The function itself stays hidden and is reached through this pointer.
extern const Feature widgetsFeature{.registerClasses = RegisterClasses};

}
