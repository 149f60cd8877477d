option(ALONE "Compile each file by itself, for editors and debuggers" OFF)

# sources_of(RESULT ROOT FOLDER… [EXCLUDE PATTERN] [FOR PROGRAM]): what to compile for these folders
# of ROOT. A program that takes another choice of the same files gives its name.
#
# The files of a folder are compiled together, so that the headers they share are read once; names
# in unnamed namespaces must therefore differ within a folder. CMake's own batches name their files
# by absolute paths, and would never be found in the cache by another copy of the project.
function(sources_of result root)
  cmake_parse_arguments(PARSE_ARGV 2 given "" "EXCLUDE;FOR" "")
  set(base ${PROJECT_SOURCE_DIR}/${root})
  list(TRANSFORM given_UNPARSED_ARGUMENTS REPLACE "(.+)" "${base}/\\1/*.cpp" OUTPUT_VARIABLE patterns)
  file(GLOB_RECURSE files RELATIVE ${base} CONFIGURE_DEPENDS ${patterns})
  if(given_EXCLUDE)
    list(FILTER files EXCLUDE REGEX "${given_EXCLUDE}")
  endif()
  if(ALONE)
    list(TRANSFORM files PREPEND ${base}/)
    set(${result} ${files} PARENT_SCOPE)
    return()
  endif()

  set(batches "")
  foreach(file IN LISTS files)
    cmake_path(GET file PARENT_PATH folder)
    string(MAKE_C_IDENTIFIER "${given_FOR}${root}/${folder}" batch)
    list(APPEND batches ${batch})
    string(APPEND text_${batch} "#include \"${file}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES batches)
  list(REVERSE batches) # what comes first is begun first, and the services take longest

  set(sources "")
  foreach(batch IN LISTS batches)
    # Written only when it has changed.
    file(CONFIGURE OUTPUT batches/${batch}.cpp CONTENT "${text_${batch}}" @ONLY)
    list(APPEND sources ${PROJECT_BINARY_DIR}/batches/${batch}.cpp)
  endforeach()
  set(${result} ${sources} PARENT_SCOPE)
endfunction()
