/*  How many pieces of memory the program has asked for. What happens every frame must ask for none.  */
#pragma once

#include <cstddef>

size_t CountAllocations();
/*  The bytes of those that it has not given back.  */
size_t CountHeldBytes();
