/*
 * Passes questions on to the reachability checker found in the scene; Init must have returned true
 * before the other two methods are called, as they use it without a test.
 */
#include "game/services/network/InternetChecker.h"

#include "engine/objects/World.h"
#include "engine/records/Enumeration.h"
#include "game/core/framework/Debug.h"
#include "platform/network/ReachabilityChecker.h"

namespace Quillfen::Liftora {

bool InternetChecker::Init() {
    verifier_ = World::FindFirst<ReachabilityChecker>();
    return static_cast<bool>(verifier_);
}

float InternetChecker::CheckPeriod() const { return verifier_->defaultCheckPeriod(); }

Task<bool> InternetChecker::StartChecking() {
    const ReachabilityStatus status = co_await verifier_->Verify();
    // Any other status counts as offline, even one that only means the answer is not certain.
    const bool isOnline = status == ReachabilityStatus::NetVerified;
    isOnline ? Debug::Log(NameOf(status)) : Debug::LogWarning(NameOf(status));
    co_return isOnline;
}

}
