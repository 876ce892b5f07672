/*  The juice café: a second juice room with floors of its own. It is an add-on that the game does
    not ship with; whoever adds its installer to the list, and its room to the estate, gets the room,
    its shop and the shop's window.  */
#pragma once

#include "game/core/config/IConfigurable.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/gym/rooms/ClubRoom.h"
#include "game/shop/catalog/Shop.h"
#include "game/shop/catalog/ShopTables.h"

namespace Quillfen::Liftora {

class JuiceBarInstaller : public IAddonInstaller {
public:
    std::string_view Name() const override { return "JuiceBar"; }
    void InstallApplication(Context& app) override;
    void InstallSharedComponents(Context& gym) override;
};

class JuiceBarConfig : public Object, public IConfigurable {
public:
    std::vector<InteriorShopConfig> floorsShop;

    void Configure(ConfigTypeFiller& config) override;
    /*  A row that inherits becomes the club's row of that floor, and goes if the club has none.  */
    void PostProcess() override;
};

class JuiceCafeRoom : public BlockRoom {
public:
    using BlockRoom::BlockRoom;
};

/*  It sells floors only. One that is bought here is owned in the club, too.  */
class JuiceBarShop : public Shop {
public:
    std::string_view Id() const override { return "JuiceCafe"; }
    float SellCoefficient() const override;

private:
    void FillItems(const ShopSaveModel&) override;

    Inject<JuiceBarConfig> config{this};
};

}
