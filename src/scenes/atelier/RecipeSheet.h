#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class ItemInfoRecipe;

/// What both views of a single recipe have: the panel beside the lists, and the sheet of a recipe
/// for which the atelier was opened.
class RecipeSheet {
 protected:
  View* const view_;

 public:
  explicit RecipeSheet(View* view) : view_(view) {}

  Part<TmButton> btnMake{view_, "btnMake"};
  Part<Container> iconPlace{view_, "iconPlace"}, materialPlace{view_, "materialPlace"};
  Part<Text> tfAlert{view_, "tfAlert"};

  /// Fills the texts. The end of a season is written in the given form.
  void showRecipe(const ItemInfoRecipe& recipe, QString (*dateForm)(const QDateTime&));

 private:
  Part<Text> ftfName{view_, "ftfName"}, tfType{view_, "tfType"}, tfNum{view_, "tfNum"};
  Part<Text> tfNeedLevel{view_, "tfNeedLevel"}, tfAtelierLevel{view_, "tfAtelierLevel"};
  Part<Text> tfPrice{view_, "tfPrice"}, tfTime{view_, "tfTime"}, tfExp{view_, "tfExp"};
  Part<Text> tfGentei{view_, "tfGentei"};
};
