/*
 * Runs the problem report form on top of IUserReporting. Waking subscribes to the service and then
 * starts a report; from there the service's signals decide what the form shows, and Submit hands
 * over what the player wrote. The window keeps its own copy of the last state, and comparing it
 * with the next one is how a finished delivery is told from other changes.
 */
#include "game/services/support/UserReportWindow.h"

#include "engine/interface/widgets/Choices.h"
#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "game/core/saves/storage/LocallySavedData.h"

namespace Quillfen::Liftora {

void UserReportWindow::ParseOptions(const UserReportWindowOptions& options) {
    std::string information = options.AdditionalInformation;
    if (options.IncludeProfileId) information += "\nProfileId: " + locallySavedData->ProfileId();
    // With "Level 12" and profile id 77 this gives "[Level 12", a line break and "ProfileId: 77
    // ]". With neither, nothing is added to the description.
    viewModel->descriptionPostfix = information.empty() ? "" : "[" + information + " ]";
}

void UserReportWindowViewModel::OnWake() {
    userReporting->changeState.Add(this, &Self::OnStateChanged);
    userReporting->progress.Add(this, [this](float fraction) { progress.Set(Format("{0:P}", fraction)); });
    userReporting->thumbnailView.Add(this, &Self::OnThumbnail);
    userReporting->Create(/*silent=*/false); // now, while this window does not cover the screen yet
    // The service signals changes alone, so a state it was already in has to be read here.
    state.Set(userReporting->State());
}

/*  However the window goes, its report is dropped.  */
void UserReportWindowViewModel::OnDestroyed() {
    if (!userReporting) return;
    // Unsubscribing comes before Cancel. Its change to Idle during a delivery would otherwise be
    // taken for a sent report and call Close on a window that is going away.
    userReporting->changeState.Remove(this, &Self::OnStateChanged);
    userReporting->Cancel();
}

void UserReportWindowViewModel::OnStateChanged(UserReportingState next) {
    // Must be worked out before state is replaced below. A failed delivery moves to Error instead,
    // which keeps the window open.
    const bool wasSent = IsSubmitting() && next == Idle;
    if (wasSent) return Close();
    state.Set(next);
}

void UserReportWindowViewModel::OnThumbnail(const Image& image) {
    picture_.reset(image.pixels.empty() ? nullptr : new StillPicture(image));
    ShowThumbnail();
}

void UserReportWindowViewModel::ShowThumbnail() {
    // Called both when the picture arrives and when the control does; whichever comes second sets
    // the icon.
    if (thumbnail() && picture_) thumbnail()->Get<Icon>()->icon.Set({{}, picture_.get()});
}

void UserReportWindowViewModel::Submit() {
    userReporting->Submit(ChosenCategory(), summary()->Get<Field>()->GetText(),
                          description()->Get<Field>()->GetText() + descriptionPostfix,
                          sendSave() && sendSave()->Get<Toggle>()->IsOn(), /*sendLog=*/true);
}

std::string UserReportWindowViewModel::ChosenCategory() const {
    return category()->GetBelow<Text>()->text().InLanguage();
}

}
