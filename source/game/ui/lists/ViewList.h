/*  Lists of like rows that code fills. Rows are copies of one template and are pooled: showing n rows activates the
    first n and makes only those that are missing. One row is selected, by a tap on it or by code.

        class VisitorQuestsView : public UIBaseViewList<VisitorQuestsRow> {
            void Fill() {
                UpdateItemsCount(quests.size());
                for (size_t at = 0; at < Count(); ++at) (*this)[at].Show(quests[at]);

    A list whose rows only show a view model's entries needs none of this: its template binds "items".  */
#pragma once

#include "engine/files/Resources.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/views/UIBaseViewListItem.h"
#include "game/ui/windows/Window.h"

#include <span>

namespace Quillfen::Liftora {

/*  Stops the scroll area at or above an object, and takes it back to its beginning.  */
void ScrollToStart(const SceneObject& content);

/*  What all lists are made of; the classes below give it its base.  */
template <std::derived_from<UIBaseViewListItem> T, class Base> class RowList : public Base {
public:
    Setting<Handle<SceneObject>> itemsRoot{this, "itemsRoot"};
    Setting<Handle<SceneObject>> itemPrefab{this, "itemPrefab"};
    Delegate<void(T*)> onItemSelected_Callback;

    /*  Shows exactly so many rows. The selection stays as it is.  */
    virtual void UpdateItemsCount(size_t count) {
        while (itemsAll_.size() < count) CreateNewItem();
        count_ = count;
        for (size_t at = 0; at < itemsAll_.size(); ++at) itemsAll_[at]->GetObject().SetActive(at < count);
    }
    size_t Count() const { return count_; }
    T& operator[](size_t at) const { return *itemsAll_.at(at); }
    /*  The rows that are shown.  */
    std::span<const Handle<T>> Items() const { return std::span(itemsAll_).first(count_); }
    /*  Finds an item by the idx that its owner has given it, whether it is shown or not. Nothing shipped uses it yet.  */
    Found<T> GetItemByIndex(int index) const {
        const auto found = std::ranges::find(itemsAll_, index, [](const Handle<T>& item) { return item->idx; });
        return Found(found == itemsAll_.end() ? nullptr : found->Get());
    }

    T* SelectedItem() const { return selectedItem_.Get(); }
    /*  With `needUpdate` the owner is told, as after a tap.  */
    void SetSelectedItem(T* item, bool needUpdate) {
        selectedItem_ = item;
        UpdateSelection(needUpdate);
    }
    virtual void SetSelected(T* item) { SetSelectedItem(item, /*needUpdate=*/true); }
    void UpdateSelection(bool needUpdate) {
        for (const Handle<T>& item : Items()) item->SetSelected(item == selectedItem_);
        if (needUpdate) OnItemSelectionUpdate();
    }

protected:
    virtual T& CreateNewItem() {
        const Handle<T> item =
            UIBaseView::InstantiatePrefab<T>(itemPrefab(), *itemsRoot(), Format("item_{0}", itemsAll_.size()));
        item->OnClickCallback = {this, [this](UIBaseViewListItem& row) { SetSelected(static_cast<T*>(&row)); }};
        item->SetSelected(false);
        return *itemsAll_.emplace_back(item);
    }
    virtual void OnItemSelectionUpdate() {
        if (onItemSelected_Callback) onItemSelected_Callback(SelectedItem());
    }

private:
    std::vector<Handle<T>> itemsAll_;
    size_t count_ = 0;
    Handle<T> selectedItem_;
};

/*  A list that is a whole window scrolls back to its beginning whenever it is filled.  */
template <class T, class Base> class WindowRowList : public RowList<T, Base> {
public:
    void UpdateItemsCount(size_t count) override {
        if (!this->itemsRoot()) this->itemsRoot.Set(this->DefaultItemsRoot());
        RowList<T, Base>::UpdateItemsCount(count);
        ScrollToStart(*this->itemsRoot());
    }
};

/*  A built-in window with a list.  */
template <class T> using UIBaseViewList = WindowRowList<T, UIBaseView>;
/*  A template window with a list.  */
template <class TViewModel, class TListItem, class TOptions>
using ListWindow = WindowRowList<TListItem, WindowOf<TViewModel, TOptions>>;

/*  A list that is a part of a window.  */
template <class T> class UIViewList : public RowList<T, UIGenericBehaviourView> {
public:
    void SetRoot(SceneObject& root) { this->itemsRoot.Set(&root); }
};
template <class T> using UIViewSubList = UIViewList<T>;

/*  Makes an object the root of a list that its template does not have.  */
template <class TList> TList& CreateUiList(SceneObject& listRoot, Handle<SceneObject> itemPrefab) {
    TList& list = listRoot.Add<TList>();
    list.itemPrefab.Set(itemPrefab);
    list.SetRoot(listRoot);
    return list;
}
template <class TList> TList& CreateUiList(SceneObject& listRoot, std::string_view itemPrefabPath) {
    return CreateUiList<TList>(listRoot, Resources::Load<SceneObject>(itemPrefabPath).get());
}

/*  A built-in window with a list and tabs, which are toggles that it finds by their aliases.  */
template <class T> class UITabControlledList : public UIBaseViewList<T> {
public:
    Setting<std::vector<std::string>> tabsGenericAliases{this, "tabsGenericAliases"};
    Delegate<void(int)> onTabSwitchedCallback;

    int ActiveTab() const { return activeTab_; }
    /*  Opens a tab as a tap would; nothing is reported for the one that is open.  */
    void SwitchTab(int tabIndex) { this->GenericView()->SetToggelOn(tabsGenericAliases().at(tabIndex), true); }

protected:
    void BeforeWake() override {
        UIBaseViewList<T>::BeforeWake();
        for (int tab = 0; const std::string& alias : tabsGenericAliases()) {
            if (const auto toggle = this->GenericView()->template GetComponent<Toggle>(alias))
                toggle->change.Add(this, [this, tab](bool isOn) { OnTabToggled(tab, isOn); });
            ++tab;
        }
    }

private:
    void OnTabToggled(int tab, bool isOn) {
        if (!isOn) return;
        activeTab_ = tab;
        if (onTabSwitchedCallback) onTabSwitchedCallback(tab);
    }

    int activeTab_ = 0;
};

}
