/*  Frame pacing: each frame is shown equally long. On a display that waits for its own refresh (vertical sync) that is
    a whole number of refreshes; on any other one the pacer waits in its place.

        pacer.SetDisplay(refreshRate, isSimple);
        swap interval = pacer.Refreshes();                      // when SetDisplay says that something has changed
        … draw and show a frame …
        sleep until pacer.NextFrame(now);  */
#pragma once

namespace platform {

class FramePacer {
public:
    /*  Refreshes a second, 0 if nobody knows. Half as many frames will do where they are drawn in software. True if
        something has changed.  */
    bool SetDisplay(int refreshRate, bool isSlow);
    /*  How many refreshes of the display a frame lasts: the most that still look smooth.  */
    int Refreshes() const { return refreshes_; }
    double SecondsOfAFrame() const { return refreshes_ / refreshRate_; }

    /*  When the next frame should begin, told when one was shown. In seconds since any moment.  */
    double NextFrame(double shown);

private:
    /*  Whether frames end in time by themselves is seen from how many there are in a while.  */
    void Watch(double shown);

    double refreshRate_ = 0;
    bool isSlow_ = false;
    int refreshes_ = 1;
    double ownPace_ = 0; /* seconds of a frame for which the display doesn't wait; 0: it does */
    int watched_ = 0;
    double watchedFrom_ = 0, next_ = 0;
};

}
