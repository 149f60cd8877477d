#pragma once

#include "async/Future.h"

class ParallelResult;

/// Tells the player in a message box what went wrong. The futures complete when he has closed it.
class DisplayErrorUtil {
 public:
  DisplayErrorUtil() = delete;

  static Future<> show(const Error& error);
  static Future<> timeout();
  /// Something that the player has too little of.
  static Future<> showNoItemError(const Error& error);
  static QString showNoItemMessage(const Error& error);
  /// What failed of several things that were loaded together.
  static Future<> showParallelResult(const std::vector<Ref<ParallelResult>>& results);

  /// What to say of an error that a server sent.
  static QString getErrorMessage(const Error& error);
  /// Why something couldn't be had, for a message that says what. Never a code or a word of a
  /// programmer's.
  static QString reason(const Error& error);
  /// Any error in its text form. What a file, the network or a broken server says has plain words
  /// instead, but in development.
  static QString toString(const Error& error);
  /// Each reason once, in a line of its own.
  static QString toString(const std::vector<Ref<ParallelResult>>& results);
  /// As it came, for an inquiry.
  static QString detail(const Error& error);
  /// The outcomes that the error of `Futures::parallel` lists; none for other errors.
  static std::vector<Ref<ParallelResult>> resultsOf(const Error& error);
};
