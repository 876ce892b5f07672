/*  The form in which the player writes a problem report. It lies over the loading screen, too.  */
#pragma once

#include "engine/drawing/StillPicture.h"
#include "game/services/support/UserReportWindowOptions.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/reports/IUserReporting.h"

namespace Quillfen::Liftora {

class LocallySavedData;

// State flows in from the service through one property, and the computed flags derive what the
// template shows from it. The controls come the other way, as handles that Submit reads when the
// player sends the form.
class UserReportWindowViewModel : public WindowViewModel {
public:
    std::string descriptionPostfix; /* follows what the player writes */

    void Close() { ReadyToClose(); }

private:
    using Self = UserReportWindowViewModel;
    using enum UserReportingState;

    void OnWake() override;
    void OnDestroyed() override;
    void OnStateChanged(UserReportingState next);
    void OnThumbnail(const Image& image);
    void ShowThumbnail();
    void Submit();
    std::string ChosenCategory() const;

    // ShowingForm counts as idle as well, since no delivery is running then. CreatingUserReport
    // does not.
    bool IsIdle() const { return state() == Idle || state() == ShowingForm; }
    bool IsSubmitting() const { return state() == SubmittingForm; }
    bool ShowsError() const { return state() == Error; }
    // Also true in Idle and CreatingUserReport, so the form is already there while the report is
    // being prepared.
    bool ShowsForm() const { return !ShowsError() && !IsSubmitting(); }

    Inject<IUserReporting> userReporting{this};

    // The last state this window has taken over. Inside OnStateChanged it still holds the previous
    // one.
    Property<UserReportingState> state{this, "State", Idle};
    Computed<bool> idle{this, "Idle", &Self::IsIdle, state};
    Computed<bool> submitting{this, "Submitting", &Self::IsSubmitting, state};
    Computed<bool> showForm{this, "ShowForm", &Self::ShowsForm, state};
    Computed<bool> showError{this, "ShowError", &Self::ShowsError, state};
    // Dots stand here until the service first reports a fraction, which is then shown as a
    // percentage.
    Property<std::string> progress{this, "Progress", "..."};

    // The template hands over its controls.
    Property<Handle<SceneObject>> summary{this, "Summary"};
    Property<Handle<SceneObject>> description{this, "Description"};
    Property<Handle<SceneObject>> category{this, "Category"};
    // May be unset, in which case Submit leaves the save out.
    Property<Handle<SceneObject>> sendSave{this, "SendSave"};
    // Setting the handle runs ShowThumbnail, because the picture may have come before the control.
    Property<Handle<SceneObject>> thumbnail{this, "Thumbnail", &Self::ShowThumbnail};

    Operation submit_{this, "Submit", &Self::Submit};
    Operation close_{this, "Close", &Self::Close};
    // Owned here because the icon is given a bare pointer to it.
    Owned<StillPicture> picture_;
};

class UserReportWindow : public WindowOf<UserReportWindowViewModel, UserReportWindowOptions>, public IDetour {
    WindowType GetWindowType() const override { return WindowTypes::UserReportWindowType(); }
    bool ShowOnGlobalUi() const override { return true; }
    bool IsUniqueWindow() const override { return true; }
    // Fills the view model's postfix, which Submit later puts behind the description.
    void ParseOptions(const UserReportWindowOptions& options) override;

    // Asked for the profile id, and just when the options want it included.
    Inject<LocallySavedData> locallySavedData{this};
};

/*  Opens the window from a sequence, to try it out. Nothing shipped uses it yet.  */
class TestOpenUserReportCommand : public Command {
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    void Execute() override { windowRequest->Dispatch(WindowTypes::UserReportWindowType()); }
};

}
