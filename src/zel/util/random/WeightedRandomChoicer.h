#pragma once

#include <QDebug>
#include <optional>
#include <stdexcept>
#include <vector>

#include "zel/util/RandomUtil.h"

/// Draws among candidates, heavier ones more often: which ad comes first, what a guest says, what a
/// creature wishes for.
template <class T>
class WeightedRandomChoicer {
 public:
  /// A weight below 1 is refused.
  void add(T data, int weight) {
    if (weight < 1) {
      throw std::invalid_argument("weightに" + std::to_string(weight) +
                                  "が指定されています。1以上の値を指定してください");
    }
    elements_.push_back({std::move(data), weight});
    sumWeight_ += weight;
  }
  int length() const { return static_cast<int>(elements_.size()); }

  /// The drawn candidate stays. Both throw when there is none.
  T choice() const { return elements_[draw()].data; }
  T choiceAndRemove() { return take(draw()); }

  /// Takes out the first candidate of that data and gives it back; nothing when there is none.
  std::optional<T> remove(const T& data) {
    for (size_t i = 0; i < elements_.size(); ++i) {
      if (elements_[i].data == data) return take(i);
    }
    return std::nullopt;
  }

  /// All candidates in drawn order, so that heavier ones tend to come first.
  std::vector<T> shuffle(bool clearAfterShuffle = true) {
    auto rest = *this;
    std::vector<T> order;
    while (rest.length() > 0) order.push_back(rest.choiceAndRemove());
    if (clearAfterShuffle) *this = {};
    return order;
  }

  /// Writes each candidate's share to the log, under the label that the function gives it.
  template <class Label>
  void printProbability(Label label) const {
    QString text;
    for (const Element& element : elements_) {
      double share = element.weight * 100.0 / sumWeight_;
      text += QString("%1 : %2%\n").arg(label(element.data)).arg(std::floor(share * 10 + 0.5) / 10);
    }
    qDebug().noquote() << text;
  }

 private:
  struct Element {
    T data;
    int weight;
  };

  size_t draw() const {
    if (elements_.empty()) {
      throw std::logic_error("選択する候補がありません。選択はaddメソッドで追加してください。");
    }
    int left = RandomUtil::generateInt(0, sumWeight_ - 1);
    size_t index = 0;
    while (left >= elements_[index].weight) left -= elements_[index++].weight;
    return index;
  }
  T take(size_t index) {
    Element taken = std::move(elements_[index]);
    elements_.erase(elements_.begin() + index);
    sumWeight_ -= taken.weight;
    return std::move(taken.data);
  }

  std::vector<Element> elements_;
  int sumWeight_ = 0;
};
