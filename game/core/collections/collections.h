// Lists as queues and stacks, maps searched by value, and their like.
#pragma once

#include "engine/base/error.h"
#include "engine/base/map.h"
#include "engine/base/strings.h"
#include "game/rooms.h"

namespace core {

template <class T1, class T2, class T3 = void>
struct GameTuple {
    T1 Item1;
    T2 Item2;
    T3 Item3;
};
template <class T1, class T2>
struct GameTuple<T1, T2, void> {
    T1 Item1;
    T2 Item2;
};

// A queue's front is the first element, a stack's top the last. Looking into an empty one raises an Error.
namespace ListExtension {

template <class T>
void Enqueue(List<T>& list, std::type_identity_t<T> item) {
    list.push_back(std::move(item));
}
template <class T>
const T& QueuePeek(const List<T>& list) {
    if (list.empty()) throw Error("The Queue is empty.");
    return list.front();
}
template <class T>
T Dequeue(List<T>& list) {
    T item = QueuePeek(list);
    list.RemoveAt(0);
    return item;
}

template <class T>
void Push(List<T>& list, std::type_identity_t<T> item) {
    list.push_back(std::move(item));
}
template <class T>
const T& StackPeek(const List<T>& list) {
    if (list.empty()) throw Error("The Stack is empty.");
    return list.back();
}
template <class T>
T Pop(List<T>& list) {
    T item = StackPeek(list);
    list.pop_back();
    return item;
}

}  // namespace ListExtension

// Of several entries with one value, the last counts.
namespace DictionaryExtensions {

template <class K, class V>
std::optional<K> LastKeyOf(const Map<K, V>& map, const std::type_identity_t<V>& value) {
    std::optional<K> last;
    for (const auto& entry : map)
        if (entry.value == value) last = entry.key;
    return last;
}
// The default key when there is none.
template <class K, class V>
K FindKeyByValue(const Map<K, V>& map, const std::type_identity_t<V>& value) {
    return LastKeyOf(map, value).value_or(K());
}
template <class K, class V>
bool RemoveByValue(Map<K, V>& map, const std::type_identity_t<V>& value) {
    std::optional<K> key = LastKeyOf(map, value);
    return key && map.erase(*key);
}

}  // namespace DictionaryExtensions

namespace LinkedListExtensions {

template <class LinkedList, class Condition>
void RemoveAll(LinkedList& list, Condition condition) {
    list.remove_if(condition);
}

}  // namespace LinkedListExtensions

namespace Utils {

// A copy with one more.
template <class T>
List<T> ArrayAdd(List<T> array, std::type_identity_t<T> item) {
    array.push_back(std::move(item));
    return array;
}
// Of the first that meets the condition; -1, and the default value, when none does.
template <class T, class Condition>
int ArrayFindIndex(const List<T>& array, Condition condition) {
    const T* found = std::ranges::find_if(array, condition);
    return found == array.end() ? -1 : static_cast<int>(found - array.begin());
}
template <class T, class Condition>
T ArrayFind(const List<T>& array, Condition condition) {
    int index = ArrayFindIndex(array, condition);
    return index < 0 ? T() : array[index];
}
// "1,2,3"
template <class T>
Text ArrayToString(const List<T>& array) {
    return Join(array, ",");
}

}  // namespace Utils

}  // namespace core

namespace CommonUtils {

// Adds what the first doesn't have a key for.
template <class K, class V>
void Merge(Map<K, V>& first, const Map<K, V>& second) {
    for (const auto& [key, value] : second) first.Add(key, value);
}

template <class K, class V>
void DicSafeSet(Map<K, V>& map, const std::type_identity_t<K>& key, std::type_identity_t<V> value) {
    map[key] = std::move(value);
}

}  // namespace CommonUtils
