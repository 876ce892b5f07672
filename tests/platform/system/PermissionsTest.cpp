/*
 * Checks that the requester asks the system only for permissions not yet granted, and that its
 * task ends when each of these has an answer, be it yes or no.
 */
#include "platform/system/Permissions.h"

#include "engine/Play.h"

namespace platform {

namespace {

using Permissions = AndroidPermissionsRequester::Permissions;
class PermissionsTest : public PlayTest {};

TEST_F(PermissionsTest, OnlyWhatIsMissingIsAskedAndARefusalIsAnAnswer) {
    struct System : Object, ISystemPermissions {
        bool IsGranted(const std::string& name) const override { return name == "sound"; }
        // Keeps the request instead of answering it, so that the test chooses when and in what
        // order the answers come.
        void Request(std::vector<std::string> names, OnAnswer onAnswer) override { asked = names, answer = onAnswer; }
        std::vector<std::string> asked;
        OnAnswer answer;
    };
    Context context;
    context.Bind<System, ISystemPermissions>();
    System& system = context.Get<System>();
    const auto requester = context.Create<AndroidPermissionsRequester>();

    const Task<Permissions> asked =
        requester->RequestPermissionsAsync(requester->GetPermissionsState({"sound", "camera", "notices"}), 100);
    EXPECT_THAT(system.asked, ElementsAre("camera", "notices"));
    system.answer("notices", true);
    Frames(20);
    // Only one of the two answers is in, so the task has to wait on.
    EXPECT_FALSE(asked.IsDone());
    system.answer("camera", false);
    Frames(20);
    EXPECT_EQ(asked.Result(), (Permissions{{"sound", true}, {"camera", false}, {"notices", true}}));
}

}

}
