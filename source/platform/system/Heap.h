/*  How the program's memory is handed out by the system.  */
#pragma once

namespace platform {

/*  Lets the heap begin with large pages. A start fills some 30 MB of it, and would ask the system for every 4 KB.  */
void BeginHeapWithLargePages();

}
