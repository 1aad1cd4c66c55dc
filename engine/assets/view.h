// A view gives code its template's children, one line each:
//
//     struct ShopView : View {
//         VIEW(ShopView, "shop/shop_window")
//         Bound<Node> box{this, "Box"};
//         Bound<Button, Animator> buy{box, "Buy"};        found from `box`; the animator may be missing
//         Nested<PriceView> price{box, "Price"};          a view of its own, bound to that child
//     };
//     ...
//     ShopView view;
//     view.Bind(node);
//     view.buy->clicked.Add(this, &ShopPanel::OnBuy);
//     view.buy.node->SetActive(true);
//     view.buy.Its<Animator>()->Play("pulse");
//     view.price->amount->SetText("450");
//
// That line is the field, the look-up and the check: CheckViews names every child that a template lacks.
#pragma once

#include <span>
#include <vector>

#include "engine/scene/node.h"

namespace engine {

class BoundChild;

class View {
public:
    View() = default;
    View(const View&) = delete;
    View& operator=(const View&) = delete;
    virtual ~View() = default;

    // Looks up all children below this node. A missing one is none, with a line in the log; false when any is.
    bool Bind(Ref<Node> root);
    // The same without the log: answers a line for each missing child.
    std::vector<Text> BindAndCheck(Ref<Node> root);
    Ref<Node> Root() const { return root; }
    virtual const char* Name() const { return "a view"; }

    // Every child by its path from the root, with the components that it must or may have.
    struct Need {
        Text path;
        std::span<const ComponentType* const> components;
    };
    std::vector<Need> Needs(const Text& rootPath = "") const;

private:
    friend class BoundChild;
    bool LookUp(Ref<Node> newRoot);
    void ListMissing(const char* viewName, const Text& rootPath, std::vector<Text>& lines) const;

    std::vector<BoundChild*> children;
    Ref<Node> root;
};

class BoundChild {
public:
    // Also when it lacks its component.
    Ref<Node> node;

protected:
    // Where a path begins: at the root of a view, or at one of its earlier children.
    struct Origin {
        Origin(View* view) : view(view) {}
        Origin(const BoundChild& child) : view(child.origin.view), child(&child) {}
        View* view;
        const BoundChild* child = nullptr;
    };

    BoundChild(Origin origin, const char* path);
    ~BoundChild() = default;

    // Null stands for the plain node.
    template <class T>
    static constexpr const ComponentType* TypeOf() {
        if constexpr (std::is_same_v<T, Node>) {
            return nullptr;
        } else {
            return &T::componentType;
        }
    }

private:
    friend class View;
    // Takes what it is for from `node`; false when that isn't there.
    virtual bool Take() { return bool(node); }
    virtual std::span<const ComponentType* const> Components() const { return {}; }
    virtual View* Inner() { return nullptr; }
    Text PathFrom(const Text& rootPath) const;

    Origin origin;
    const char* path;
};

// A child, as a Ref to its node or to the component that it must have. It may lack the others.
template <class T, class... Others>
class Bound : public Ref<T>, public BoundChild {
public:
    Bound(Origin origin, const char* path) : BoundChild(origin, path) {}

    template <class Other>
        requires(std::is_same_v<Other, Others> || ...)
    Ref<Other> Its() const {
        return node ? node->template Get<Other>() : nullptr;
    }

private:
    bool Take() override {
        if constexpr (std::is_same_v<T, Node>) {
            Ref<T>::operator=(node);
        } else {
            Ref<T>::operator=(node ? node->template Get<T>() : nullptr);
        }
        return static_cast<bool>(*this);
    }
    std::span<const ComponentType* const> Components() const override {
        static constexpr const ComponentType* types[] = {TypeOf<T>(), TypeOf<Others>()...};
        return types;
    }
};

// A child that is the root of another view.
template <class InnerView>
class Nested final : public BoundChild {
public:
    Nested(Origin origin, const char* path) : BoundChild(origin, path) {}
    InnerView* operator->() { return &inner; }
    const InnerView* operator->() const { return &inner; }
    InnerView& operator*() { return inner; }
    const InnerView& operator*() const { return inner; }

private:
    View* Inner() override { return &inner; }
    InnerView inner;
};

// A kind of view, and the template that it is bound to. It is known as long as it lives.
struct ViewKind {
    ViewKind(const char* templatePath, View* (*make)());
    ViewKind(const ViewKind&) = delete;
    ~ViewKind();
    static const std::vector<const ViewKind*>& All();

    const char* templatePath;
    View* (*make)();
};

template <class T>
View* MakeView() {
    return new T;
}

// First line of a view that has a template of its own. A "*" in the path stands for any text, as the skin of an event:
// every template that fits is checked.
#define VIEW(Class, templatePath)                                                              \
    static constexpr const char* TemplatePath = templatePath;                                  \
    inline static const ::engine::ViewKind viewKind{templatePath, &::engine::MakeView<Class>}; \
    const char* Name() const override { return #Class; }

// Binds every kind of view to its templates and says what is wrong, a line each: "ShopView: no Button at "Box/Buy" in
// "shop/shop_window"".
std::vector<Text> CheckViews();

// The text of a bare template with all that the views of this path bind, to start a window from: `./play stub PATH`.
// None when no view has that path.
Text StubTemplate(TextView path);

}  // namespace engine
