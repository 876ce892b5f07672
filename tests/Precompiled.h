/*  What every test uses, compiled once.  */
#pragma once

#include "engine/Precompiled.h"

#include <gmock/gmock.h>
