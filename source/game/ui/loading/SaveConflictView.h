/*  The panel on which the player chooses one of two saved games, see IConflictView. The other one is lost for good, so
    its buttons wake only after a moment: a tap that was meant for something else chooses nothing.  */
#pragma once

#include "game/core/saves/storage/IConflictView.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

class SaveConflictView : public UIGenericBehaviour, public IConflictView {
public:
    Setting<std::string> newerColor{this, "newerColor"}; /* of the higher level */
    Setting<float> waitUntilButtonsEnabledTime{this, "waitUntilButtonsEnabledTime", 1};

    void ShowSocialConflict(const ConflictViewData& data, Delegate<void()> onUseCloud,
                            Delegate<void()> onUseDevice) override;
    void Show(const ConflictViewData& data, Delegate<void()> onUseCloud, Delegate<void()> onUseDevice) override;

private:
    void OnWake() override;
    void ShowSave(std::string_view side, std::string level, const std::string& experience, float ratio, TimeSpan age);
    std::string LevelText(int level, int otherLevel) const;
    Routine EnableButtonsSoon();
    void EnableButtons(bool enabled);
    void OnUseCloudClick() { Choose(onUseCloud_); }
    void OnUseDeviceClick() { Choose(onUseDevice_); }
    void Choose(Delegate<void()> action);

    Delegate<void()> onUseCloud_, onUseDevice_;
};

}
