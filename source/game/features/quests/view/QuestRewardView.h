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
    Setting<std::string> noBonusFormatString{this, "noBonusFormatString"};
    Setting<std::string> singleBonusFormatString{this, "singleBonusFormatString"};
    Setting<std::string> rangeBonusFormatString{this, "rangeBonusFormatString"};
    Setting<Color> bonusColor{this, "bonusColor"};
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
    QuestRewardFormats Formats() const;

    Setting<Handle<Icon>> icon{this, "Icon"};
    Setting<Handle<Text>> amount{this, "Amount"};

private:
    Setting<std::string> noBonusFormatString{this, "NoBonusFormatString"};
    Setting<std::string> singleBonusFormatString{this, "SingleBonusFormatString"};
    Setting<std::string> rangeBonusFormatString{this, "RangeBonusFormatString"};
    Setting<Color> bonusColor{this, "BonusColor"};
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
