/*
 * Keeps one list of the text inputs that were added and not yet removed, each at most once. Hiding
 * or showing reaches only those listed at that moment; an input added later keeps its own state.
 */
#include "zel/display/text/XStageTextManager.h"

#include <algorithm>

namespace {

std::vector<Ref<TextInput>>& inputs() {
  static auto* all = new std::vector<Ref<TextInput>>;
  return *all;
}

}  // namespace

void XStageTextManager::add(const Ref<TextInput>& input) {
  auto& all = inputs();
  if (std::find(all.begin(), all.end(), input) == all.end()) all.push_back(input);
}

void XStageTextManager::remove(const Ref<TextInput>& input) {
  std::erase(inputs(), input);
}

void XStageTextManager::setVisible(bool visible) {
  for (const Ref<TextInput>& input : inputs()) input->setVisible(visible);
}
