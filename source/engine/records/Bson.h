/*  BSON, the binary form of a Json document. Dates are kept to the millisecond; DateTime::least and DateTime::most
    come back exactly.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/values/Codings.h"

namespace engine {

/*  Throws JsonError unless the document is a map whose numbers are all finite.  */
Bytes ToBson(const Json& document);
/*  Throws JsonError if the bytes are damaged, nested too deeply, or hold a type or value that Json cannot.  */
Json FromBson(ByteView bytes);

}
