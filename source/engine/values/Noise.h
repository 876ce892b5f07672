#pragma once

namespace engine {

/*  Smooth two-dimensional noise: near places give near values, about 0 to 1, the same for the same place every time.
    Sways cameras and whatever drifts.  */
float Noise(double x, double y);

}
