/*  Permissions that the system gives only when the player agrees, asked for while the game runs.

        const auto answers = co_await requester->RequestPermissionsAsync(requester->GetPermissionsState(names), 100);  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "platform/Common.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

namespace platform {

class ISystemPermissions {
public:
    using OnAnswer = std::function<void(const std::string& name, bool granted)>;

    virtual ~ISystemPermissions() = default;
    virtual bool IsGranted(const std::string& name) const = 0;
    /*  Answers once for each name, whenever the player has decided.  */
    virtual void Request(std::vector<std::string> names, OnAnswer onAnswer) = 0;
};

/*  A desktop asks nobody: it grants everything in the next frame.  */
class DesktopPermissions : public Object, public ISystemPermissions {
public:
    bool IsGranted(const std::string& name) const override { return granted_.contains(name); }
    void Request(std::vector<std::string> names, OnAnswer onAnswer) override;

private:
    Task<> GrantSoon(std::vector<std::string> names, OnAnswer onAnswer);

    std::set<std::string> granted_;
};

class AndroidPermissionsRequester : public Object {
public:
    struct PermissionInfo {
        std::string name;
        bool granted = false;
        bool operator==(const PermissionInfo&) const = default;
    };
    using Permissions = std::vector<PermissionInfo>;

    Permissions GetPermissionsState(const std::vector<std::string>& neededPermissions) const;
    /*  Asks for those that are not granted yet, and waits for all answers without a limit. The names must differ.  */
    Task<Permissions> RequestPermissionsAsync(Permissions permissions, int checkDelayPauseMs);

private:
    Inject<ISystemPermissions> system{this};
};

}
