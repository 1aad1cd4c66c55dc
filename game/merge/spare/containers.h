// A queue that serves the smallest first, and a ring.
#pragma once

#include <algorithm>
#include <memory>

#include "engine/base/list.h"
#include "game/rooms.h"

namespace merge {

// A binary heap in a list, ordered by std::greater so that the smallest is in front: 5, 2, 9 come
// out as 2, 5, 9. T needs operator>, and equal values may leave in another order than they came.
template <class T>
class PriorityQueue {
public:
    explicit PriorityQueue(int capacity = 0) { data.reserve(capacity); }

    int Count() const { return data.size(); }
    bool Contains(const T& value) const { return data.Contains(value); }
    // Both answer a default value when it is empty.
    T Peek() const { return data.empty() ? T() : data.front(); }
    T Dequeue() {
        if (data.empty()) return T();
        // Moves the smallest to the back, where it can be taken without shifting the rest.
        std::pop_heap(data.begin(), data.end(), std::greater());
        T first = std::move(data.back());
        data.pop_back();
        return first;
    }
    void Enqueue(T value) {
        data.push_back(std::move(value));
        // Expects the new value at the back of a valid heap, so the push must come first.
        std::push_heap(data.begin(), data.end(), std::greater());
    }
    void Clear() { data.clear(); }

private:
    List<T> data;
};

// A single node is its own neighbour.
template <class T>
struct CircleLinkedNode {
    T Value;
    // These point at the node itself, so a copied node would still point into the old one's ring.
    CircleLinkedNode *Next = this, *Previous = this;
};

// It owns its nodes.
template <class T>
class CircleLinkedList {
public:
    using Link = CircleLinkedNode<T>;

    int Count() const { return int(nodes.size()); }
    Link* headNode() const { return head; }
    Link* tailNode() const { return head ? head->Previous : nullptr; }
    // Counted from the head; null outside.
    Link* operator[](int findIndex) const {
        // Starts from null for an index outside the list, so the walk doesn't begin.
        Link* link = findIndex >= 0 && findIndex < Count() ? head : nullptr;
        while (link && findIndex-- > 0) link = link->Next;
        return link;
    }

    void Add(T data) { InsertNext(tailNode(), std::move(data)); }
    void InsertNext(Link* posNode, T data) {
        // Owned through a pointer, so links stay valid when the vector grows.
        Link* link = nodes.emplace_back(new Link{std::move(data)}).get();
        // The first node is already its own ring, and posNode isn't read, which lets Add pass a
        // null tail.
        if (!head) return void(head = link);
        link->Previous = posNode;
        // Must read posNode->Next before the last line overwrites it.
        link->Next = posNode->Next;
        link->Next->Previous = link;
        posNode->Next = link;
    }
    // Before the head it becomes the tail.
    void InsertPrevious(Link* posNode, T data) { InsertNext(posNode->Previous, std::move(data)); }
    void Remove(Link* removeNode) {
        if (!removeNode) return;
        // The head moves on while the node's links are still intact.
        if (removeNode == head) head = Count() > 1 ? head->Next : nullptr;
        removeNode->Previous->Next = removeNode->Next;
        removeNode->Next->Previous = removeNode->Previous;
        // This destroys the node, so it comes last.
        std::erase_if(nodes, [=](const auto& owned) { return owned.get() == removeNode; });
    }

private:
    // In order of insertion; the ring's order lies only in the links.
    std::vector<std::unique_ptr<Link>> nodes;
    Link* head = nullptr;
};

}  // namespace merge
