/*  What nearly every file needs, compiled once. Files still include what they use.  */
#pragma once

#include "engine/Log.h"
#include "engine/container/Command.h"
#include "engine/container/Context.h"
#include "engine/container/Inject.h"
#include "engine/container/MediatedView.h"
#include "engine/container/Signal.h"
#include "engine/files/Resources.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/binding/Property.h"
#include "engine/motion/Tween.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Setting.h"
#include "engine/objects/World.h"
#include "engine/records/RecordType.h"
#include "engine/time/Clock.h"
#include "engine/time/Task.h"
#include "engine/time/Waits.h"
#include "engine/values/Collections.h"
#include "engine/values/DateTime.h"
#include "engine/values/Format.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>
