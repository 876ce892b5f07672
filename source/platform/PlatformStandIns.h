/*  Stand-ins for outside services, see docs/stand-ins.md. Each answers at once, in the way that lets the game go
    on.  */
#pragma once

#include "platform/store/IIapStore.h"

namespace platform {

class LocalStore : public Object, public IIapStore, public IOnlineServices {
public:
    Task<> InitializeAsync(std::string) override { co_return; }
    void Init() override {
        if (!std::exchange(completedInit_, true)) initializeComplete(true);
    }
    bool CompletedInit() const override { return completedInit_; }
    bool CanRestorePurchases() const override { return false; }
    void RestorePurchases() override {}

private:
    bool completedInit_ = false;
};

}
