/*  Steps that tell the performance service when a load begins and ends.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"
#include "game/services/analytics/AndroidPerformanceTunerWrapper.h"

namespace Quillfen::Liftora {

/* Execute returns without waiting for the service. The recording of the cold start is handed over
   as the callback, so it begins at the end of the frame, after the service's Start has been
   called. */
class StartAndroidPerformanceTuner : public Command {
    Inject<AndroidPerformanceTunerWrapper> wrapper{this};
    void Execute() override { wrapper->Start({&*wrapper, &AndroidPerformanceTunerWrapper::StartLoadingFromAppStart}); }
};

/* Makes a step out of any wrapper method that takes and returns nothing. The method is part of the
   type, so each alias below is a class of its own: StartAptLoadFriendRecording calls
   StartLoadingFriend. */
template <void (AndroidPerformanceTunerWrapper::*record)()> class RecordingCommand : public Command {
    Inject<AndroidPerformanceTunerWrapper> wrapper{this};
    void Execute() override { std::invoke(record, *wrapper); }
};
using StartAptLoadFromAppStartRecording = RecordingCommand<&AndroidPerformanceTunerWrapper::StartLoadingFromAppStart>;
using StartAptCompleteReloadRecording = RecordingCommand<&AndroidPerformanceTunerWrapper::StartCompleteReload>;
using StartAptLoadFromBackgroundRecording =
    RecordingCommand<&AndroidPerformanceTunerWrapper::StartLoadingFromBackground>;
using StartAptLoadFriendRecording = RecordingCommand<&AndroidPerformanceTunerWrapper::StartLoadingFriend>;
using StartAptLoadLiftoraAfterFriendRecording =
    RecordingCommand<&AndroidPerformanceTunerWrapper::StartLoadingLiftoraAfterFriend>;
using StopAptRecording = RecordingCommand<&AndroidPerformanceTunerWrapper::StopCurrentLoadingOp>;

}
