/*  Documents in their packed form. It knows the same kinds of values; dates keep their milliseconds, year 1 and the
    end of year 9999 whole.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/values/Codings.h"

namespace engine {

/*  The document must be a map.  */
Bytes ToBson(const Json& document);
/*  Throws JsonError for what is damaged, nested too deep, or of a kind that no document of ours has.  */
Json FromBson(ByteView bytes);

}
