/*  What a quest pays, as a row of small cells. QuestRewardView makes a cell for each item, for a template that binds
    its list; VisitorQuestRewardView fills the three cells that its template has.

    A visitor who becomes a sportsman pays no coins, and a cell says so in their place.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "engine/values/Color.h"
#include "game/features/quests/QuestRewards.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace engine {
class Icon;
class Text;
}

namespace Quillfen::Liftora {

/*  How a component's template wants an amount with a bonus written: four settings of that component.  */
struct QuestRewardFormatSettings {
    explicit QuestRewardFormatSettings(Component* owner)
        : noBonus(owner, "noBonusFormatString")
        , singleBonus(owner, "singleBonusFormatString")
        , rangeBonus(owner, "rangeBonusFormatString")
        , bonusColor(owner, "bonusColor") {}
    QuestRewardFormats operator()() const { return {noBonus(), singleBonus(), rangeBonus(), bonusColor().Text()}; }

    Setting<std::string> noBonus, singleBonus, rangeBonus;
    Setting<Color> bonusColor;
};

/*  The template chooses a cell by the class of its view model.  */
class QuestRewardViewModel : public Object {
public:
    Property<std::string> icon{this, "Icon"}, amount{this, "Amount"};
};
class BecomeSportsmanRewardViewModel : public QuestRewardViewModel {};
class CurrencyRewardViewModel : public QuestRewardViewModel {};
class ExpRewardViewModel : public QuestRewardViewModel {};
class ResourceRewardViewModel : public QuestRewardViewModel {};

class QuestRewardView : public UIGenericBehaviour {
public:
    void SetRewards(const QuestRewards& questRewards, bool shouldBecomeSportsman);
    static std::vector<Shared<QuestRewardViewModel>>
    CellsOf(const QuestRewards& questRewards, const QuestRewardFormats& formats, bool shouldBecomeSportsman);

private:
    ListProperty<Shared<QuestRewardViewModel>> rewards{this, "Rewards"};
    QuestRewardFormatSettings formats{this};
};

/*  One of the fixed cells. It is hidden while the quest has nothing for it.  */
class VisitorQuestRewardViewModel : public Component {
public:
    virtual void Show(const QuestRewards& rewards, bool shouldBecomeSportsman) = 0;
};

class VisitorBecomeSportsmanRewardViewModel : public VisitorQuestRewardViewModel {
    void Show(const QuestRewards&, bool shouldBecomeSportsman) override {
        GetObject().SetActive(shouldBecomeSportsman);
    }
};

class VisitorAmountRewardViewModel : public VisitorQuestRewardViewModel {
protected:
    Setting<Handle<Icon>> icon{this, "Icon"};
    Setting<Handle<Text>> amount{this, "Amount"};
    QuestRewardFormatSettings formats{this};
};

class VisitorCurrencyRewardViewModel : public VisitorAmountRewardViewModel {
    void Show(const QuestRewards& rewards, bool shouldBecomeSportsman) override;
};

class VisitorExpRewardViewModel : public VisitorAmountRewardViewModel {
    void Show(const QuestRewards& rewards, bool) override;
};

class VisitorQuestRewardView : public UIGenericBehaviour {
public:
    /*  The picture of what the visitor pays with; empty for one who leaves only experience.  */
    static std::string IconOf(const QuestRewards& questRewards, bool shouldBecomeSportsman);
    void SetRewards(const QuestRewards& questRewards, bool shouldBecomeSportsman);

private:
    Setting<std::vector<Handle<VisitorQuestRewardViewModel>>> rewards{this, "Rewards"};
};

void RegisterQuestRewardViews();

}
