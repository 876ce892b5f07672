/*  Where a window stands on the desktop, in the window system's own units, which count from the upper left corner.

        WindowPlace place = kept.On(displays);  */
#pragma once

#include <optional>
#include <span>

namespace engine {

/*  What a display leaves to windows.  */
struct DisplayRoom {
    int left, top, width, height;
};

struct WindowPlace {
    int width = 0, height = 0; /* 0: a good share of the display */
    /*  The upper left corner of its frame; none: in the middle of the first display.  */
    struct Corner {
        int left, top;
        bool operator==(const Corner&) const = default;
    };
    std::optional<Corner> corner = {};
    bool isMaximized = false;

    /*  Fitted to the displays that are there now, of which the first is the main one. A window that finds no room for
        itself and its frame is maximized.  */
    WindowPlace On(std::span<const DisplayRoom> displays) const;
    bool operator==(const WindowPlace&) const = default;
};

}
