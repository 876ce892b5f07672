/*  The panels that lie over everything and need no gym, and the two services through which the game reaches them. The
    panels are switched off until they are needed, so they are found through the OverlayUi of the first scene.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/core/saves/storage/IConflictView.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

class ModalConfirmWindow;
class SaveConflictView;

class OverlayUi : public Component {
public:
    Setting<Handle<SceneObject>> saveConflict{this, "saveConflict"};
    Setting<Handle<SceneObject>> modalConfirmWindow{this, "modalConfirmWindow"};
};

class OverlayConfirmWindow : public Object, public IModalConfirmWindow {
public:
    void QueueModalConfirmMessage(std::string header, std::string text, Delegate<void()> onConfirm,
                                  std::string okButtonText, Delegate<void()> onCancel, std::string cancelButtonText,
                                  IconType iconType) override;
    Task<bool> QueueModalConfirmMessageAsync(std::string header, std::string text, bool showCancel,
                                             std::string okButtonText, std::string cancelButtonText,
                                             IconType iconType) override;
    void QueueDismissibleQuestion(std::string header, std::string text, Delegate<void()> onConfirm,
                                  std::string okButtonText, std::string cancelButtonText) override;
    bool TryDismiss() override;
    bool IsShown() const override;
    bool IsQueueEmpty() const override;

private:
    void OnInjected() override;

    Handle<ModalConfirmWindow> confirmView_;
};

class OverlayConflictView : public Object, public IConflictView {
public:
    void ShowSocialConflict(const ConflictViewData& data, Delegate<void()> onUseCloud,
                            Delegate<void()> onUseDevice) override;
    void Show(const ConflictViewData& data, Delegate<void()> onUseCloud, Delegate<void()> onUseDevice) override;

private:
    void OnInjected() override;

    Handle<SaveConflictView> conflictView_;
};

}
