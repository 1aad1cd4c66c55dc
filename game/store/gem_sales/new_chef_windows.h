// What shows the new chef's offer, in its two forms: a notice, and a mark on each pack that still has its bonus.
#pragma once

#include "game/store/gem_sales/new_chef_views.h"
#include "game/store/shop/store_purchase_item_controller.h"
#include "game/ui/ui_manager.h"

namespace store {

class NewChefNotice : public UIWindow {
protected:
    void PrivateAwake() override;

private:
    void OnCloseClick();
    void OnCheckButtonClick();

    NewChefNoticeView view;
};

class NewChefDoubleNoticeController : public NewChefNotice {
    COMPONENT(NewChefDoubleNoticeController)
public:
    static void Open();
    static void Close() { UIManager::CloseWindow<NewChefDoubleNoticeController>(); }
};

class NewChefRandomNoticeController : public NewChefNotice {
    COMPONENT(NewChefRandomNoticeController)
public:
    static void Open();
    static void Close() { UIManager::CloseWindow<NewChefRandomNoticeController>(); }
};

class NewChefDoubleStorePurchaseItemRoot : public Component {
    COMPONENT(NewChefDoubleStorePurchaseItemRoot)
public:
    // Its numbers stand in the place of the cell's own.
    void SetData(StorePurchaseItemController& item, int shopItemId);

private:
    NewChefDoubleStorePurchaseItemRootView view;
};

class NewChefRandomStorePurchaseItemRoot : public Component {
    COMPONENT(NewChefRandomStorePurchaseItemRoot)
public:
    void SetData(int shopItemId);

private:
    NewChefRandomStorePurchaseItemRootView view;
};

}  // namespace store
