/*  What the window for letters to support is opened with.  */
#pragma once

#include "engine/time/Task.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

struct UserReportWindowOptions : IWindowOptions {
    bool IncludeProfileId = true;
    std::string AdditionalInformation;

    /*  Done when the window has gone, with or without a report.  */
    Task<> Closed() const { return closed_.GetTask(); }
    void OnWindowGone() const override { closed_.TryComplete(); }

private:
    mutable Completion<> closed_;
};

}
