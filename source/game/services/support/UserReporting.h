/*  Puts a problem report together and hands it to the report service. One that could not be sent stays, so
    that the player can try again.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"
#include "platform/reports/IReportService.h"
#include "platform/reports/IUserReporting.h"

namespace Quillfen::Liftora {

class UserReporting : public Object, public IUserReporting {
public:
    void Configure() override { service->Configure(); }
    void Update() override { service->Update(); }
    void Create(bool silent) override;
    void Submit(std::string_view category, std::string_view summary, std::string_view description, bool sendSave,
                bool sendLog) override;
    void Cancel() override;
    UserReportingState State() const override { return state_; }

private:
    Task<> Prepare();
    Task<> Send(UserReport report);
    Task<> ShowError();
    void TellFolder(const std::string& folder);
    void UpdateState();

    Inject<IReportService> service{this};
    Inject<Context> binder{this};

    Shared<const UserReport> current_; /* without what the player writes, so that a second try begins clean */
    UserReportingState state_ = UserReportingState::Idle;
    bool silentMode_ = false, isCreating_ = false, isSubmitting_ = false, isShowingError_ = false;
};

}
