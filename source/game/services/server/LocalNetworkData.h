/*  Takes over the ids of an older installation, which kept them in "net_data.dat" in the cache folder: BSON, encrypted
    under a key from the resources "Keys/net_data" and "Keys/net_data_salt". The file is only ever read.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class LocallySavedData;

class LocalNetworkData : public Object {
public:
    /*  False if there is no such file, or no client id can be read from it.  */
    bool TryConvertFromNetworkData();

private:
    Inject<LocallySavedData> locallySavedData{this};
};

}
