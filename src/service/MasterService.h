#pragma once

#include "async/Futures.h"
#include "service/AbstractRestService.h"

struct MasterTable;

/// Fetches the tables of what exists in the world, and puts them into `Master`, where the rest of
/// the game looks them up. The device keeps them: as long as the server's version of a table is the
/// same, only that version is asked for.
///
/// Tables are read and written on other threads, so that the title moves on meanwhile.
class MasterService : public AbstractRestService {
 public:
  QString name() const override { return "master"; }

  /// Brings the eight tables in the order of the versions' fields, from `MiniMaster` on. When one
  /// fails, the others are in force all the same. With `noCache` all of them are fetched.
  Future<ParallelValues> syncMaster(bool noCache = false);

 private:
  Future<ParallelValues> loadTables(bool noCache);
  template <class T>
  Future<Ref<T>> load(const MasterTable& table, bool noCache);
  template <class T>
  void fetch(const MasterTable& table, const Completer<Ref<T>>& done);
};
