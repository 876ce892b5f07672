/*
 * Takes one current report through preparation, submission and delivery. Create empties the slot
 * and Prepare fills it; Submit copies the report, adds the player's words and the attachments, and
 * passes the copy to Send. Success empties the slot again, while a failure shows an error for a
 * while and keeps the report for another try. The methods change flags first and then call
 * UpdateState, which derives the public state from them.
 */
#include "game/services/support/UserReporting.h"

#include "engine/values/Texts.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

namespace {
constexpr int screenshotSide = 2048, thumbnailSide = 512;
constexpr double errorSeconds = 10;

/*  A provider that fails does not stop the report: its error goes in its place.  */
void Attach(UserReport& report, const std::string& label, const std::function<Bytes()>& provider,
            std::string_view trouble) {
    // Without a provider, or with one that returns no bytes, the report gets no attachment.
    if (!provider) return;
    Bytes data;
    try {
        data = provider();
    } catch (const std::exception& error) {
        const std::string text = Format(trouble, error.what());
        data.assign(text.begin(), text.end());
    }
    if (!data.empty()) report.attachments.push_back({label + ".txt", label + ".txt", "text/plain", std::move(data)});
}
}

void UserReporting::Create(bool silent) {
    // A call during preparation is ignored, along with its silent argument. The flag is set before
    // Cancel so that UpdateState there gives CreatingUserReport and not Idle.
    if (std::exchange(isCreating_, true)) return;
    silentMode_ = silent;
    Cancel();
    Prepare().Detach();
}

Task<> UserReporting::Prepare() {
    UserReport report;
    // If this fails, work goes on with an empty report. That way isCreating_ is still cleared
    // below and Create can be used again.
    try {
        report = co_await service->CreateReport(screenshotSide, thumbnailSide);
    } catch (...) { Log::Exception("[Reports] collecting the facts of the device", std::current_exception()); }
    if (report.projectIdentifier.empty()) Debug::LogWarning("[Reports] The report names no project");
    // Missing metadata gives "Unknown.0.0".
    report.dimensions.Set("Platform.Version", report.deviceMetadata.Get("Platform", "Unknown") + "." +
                                                  report.deviceMetadata.Get("Version", "0.0"));
    // The local share keeps the report alive for the thumbnail below, even if a listener reached
    // through UpdateState cancels it.
    const auto prepared = current_ = std::make_shared<const UserReport>(std::move(report));
    isCreating_ = false;
    UpdateState();
    thumbnailView(prepared->thumbnail);
    if (silentMode_) Submit({}, {}, {}, /*sendSave=*/true, /*sendLog=*/true);
}

void UserReporting::Submit(std::string_view category, std::string_view summary, std::string_view description,
                           bool sendSave, bool sendLog) {
    if (!current_ || isSubmitting_) return;
    UserReport report = *current_;
    // Text made of blanks counts as missing and sets nothing. A silent report passes empty texts
    // and so goes out without these entries.
    if (const std::string text(Trimmed(summary)); !text.empty()) report.summary = text;
    if (const std::string text(Trimmed(category)); !text.empty()) {
        report.fields.Set("Category", text);
        report.dimensions.Set("Category", text);
    }
    if (const std::string text(Trimmed(description)); !text.empty()) report.fields.Set("Description", text);
    if (sendSave) Attach(report, "Save", saveProvider, "Trouble with save provider {0}");
    if (sendLog) Attach(report, "StackTrace", logProvider, "Trouble with log provider {0}");
    Send(std::move(report)).Detach();
}

Task<> UserReporting::Send(UserReport report) {
    // Remembers which report is being sent. Holding a share also means that no new report can get
    // the same address while this delivery is pending, so comparing pointers is enough.
    const Shared<const UserReport> sent = current_;
    isSubmitting_ = true;
    UpdateState();
    const auto onProgress = [self = Handle(this)](float fraction) {
        if (self) self->progress(fraction);
    };
    ReportDelivery delivery;
    try {
        delivery = co_await service->Send(std::move(report), onProgress);
    } catch (...) { Log::Exception("[Reports] sending", std::current_exception()); }
    // The flags may belong to a newer report by now, so they are left as they are.
    if (current_ != sent) co_return; // the player has cancelled meanwhile

    isSubmitting_ = false;
    if (!delivery.succeeded) co_return co_await ShowError();
    if (!silentMode_ && !delivery.folder.empty()) TellFolder(delivery.folder);
    Cancel();
}

Task<> UserReporting::ShowError() {
    isShowingError_ = true;
    UpdateState();
    // The report stays in current_ meanwhile, so after ten seconds the state goes from Error back
    // to ShowingForm, unless it was cancelled.
    co_await RealSeconds(errorSeconds);
    isShowingError_ = false;
    UpdateState();
}

void UserReporting::TellFolder(const std::string& folder) {
    binder->Get<IModalConfirmWindow>().QueueModalConfirmMessage(Loc::Get("UserReport.KeptHeader"),
                                                                Loc::Get("UserReport.KeptMessage", folder));
}

void UserReporting::Cancel() {
    current_.reset();
    isSubmitting_ = isShowingError_ = false;
    UpdateState();
}

void UserReporting::UpdateState() {
    // The order of these tests is the priority: a missing report comes first, then silent mode
    // hides errors and deliveries behind Idle, and an error outranks a delivery.
    const UserReportingState state = [this] {
        using enum UserReportingState;
        if (!current_) return isCreating_ ? CreatingUserReport : Idle;
        if (silentMode_) return Idle;
        if (isShowingError_) return Error;
        return isSubmitting_ ? SubmittingForm : ShowingForm;
    }();
    // state_ is replaced before the signal goes out, so a listener that asks State() gets the new
    // value. An unchanged state sends no signal.
    if (std::exchange(state_, state) != state) changeState(state);
}

}
