/*  Small parts of shop and bank cells that code fills by hand, without a view model. They find their widgets by name or
    alias.  */
#pragma once

#include "game/player/economy/Cost.h"
#include "game/shop/catalog/ShopTables.h"
#include "game/ui/lists/ViewList.h"

namespace Quillfen::Liftora {

/*  A price in coins or RavUrora. Nothing shipped uses it yet.  */
class MoneyIndicator : public Component {
public:
    void SetPrice(const Cost& price);
    void SetPriceType(Cost::CostType type);
    void SetPriceInt(int amount);
};

/*  A kind of exercise, and how hard it is. Nothing shipped uses it yet.  */
class ShopScrollViewItemExersise : public Component {
public:
    void SetTypeSprite(std::string sprite);
    /*  The power is from 0 to 4; any other number fills it.  */
    void SetPower(int power);
    bool IsInited() const;

private:
    void OnWake() override { SetPower(0); }
};

/*  A paint as it will look: on the wall, on the floor, or one above the other.  */
class ShopScrollViewItemWallFloor : public Component {
public:
    /*  Either may be empty.  */
    void SetSprites(const std::string& wallSprite, const std::string& floorSprite);
    void Show(bool show) { GetObject().SetActive(show); }
};

/*  A pack of money in a row of the bank. Nothing shipped uses it yet.  */
class ShopUltimateBankViewItem : public UIBaseViewListItem {
public:
    void SetCost(const Cost& cost);
    void SetIcon(std::string icon) { GenericView()->SetSprite("icon", std::move(icon)); }
    void SetPriceReal(std::string price) { GenericView()->SetText("priceReal", std::move(price)); }
    void SetBadge(BankBadgeType badge);
    /*  How much more it holds than usual.  */
    void SetPercent(int percent);

private:
    void OnWake() override;
};

/*  A row of the bank. Nothing shipped uses it yet.  */
class ShopUltimateBankViewList : public UIViewList<ShopUltimateBankViewItem> {
    void OnWake() override;
};

/*  The two rows of the bank. Nothing shipped uses it yet.  */
class ShopUltimateBankView : public UIGenericBehaviour {
public:
    Found<ShopUltimateBankViewList> Row1() const {
        return GenericView()->GetComponent<ShopUltimateBankViewList>("row1");
    }
    Found<ShopUltimateBankViewList> Row2() const {
        return GenericView()->GetComponent<ShopUltimateBankViewList>("row2");
    }
};

}
