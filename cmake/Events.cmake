# An event's folder becomes its packages, see services/events/README.md. They lie where only the services look: nothing
# of an event is among the app's assets.
set(SERVICES_CONTENT ${CMAKE_BINARY_DIR}/services/content)

# event_folders(<variable> <folder>): that of the event, after those of the events that its event.json says it is like.
# They are looked for beside it, then in services/events/.
function(event_folders variable folder)
  set(folders ${folder})
  while(TRUE)
    file(READ ${folder}/event.json description)
    if(NOT description MATCHES "\"like\": *\"([^\"]+)\"")
      break()
    endif()
    get_filename_component(beside ${folder} DIRECTORY)
    set(folder ${beside}/${CMAKE_MATCH_1})
    if(NOT EXISTS ${folder}/event.json)
      set(folder ${CMAKE_SOURCE_DIR}/services/events/${CMAKE_MATCH_1})
    endif()
    if(folder IN_LIST folders OR NOT EXISTS ${folder}/event.json)
      message(FATAL_ERROR "${folders}: there is no other event ${CMAKE_MATCH_1} to be like")
    endif()
    list(PREPEND folders ${folder})
  endwhile()
  set(${variable} ${folders} PARENT_SCOPE)
endfunction()

# pack_events(<target> <folder>...)
function(pack_events target)
  set(tools ${CMAKE_SOURCE_DIR}/tools)
  file(GLOB pools CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/services/pools/catalogs/catalog_events_*)
  set(packages "")
  foreach(folder IN LISTS ARGN)
    get_filename_component(event ${folder} NAME)
    set(packed ${SERVICES_CONTENT}/events/${event})
    configure_file(${folder}/event.json ${packed}/event.json COPYONLY)
    event_folders(folders ${folder})
    foreach(package IN ITEMS banner resources localization levels)
      set(sources ${folders})
      list(TRANSFORM sources APPEND /${package})
      set(patterns ${sources})
      list(TRANSFORM patterns APPEND /*)
      file(GLOB_RECURSE files CONFIGURE_DEPENDS ${patterns})
      if(NOT files)
        continue()
      endif()
      if(package STREQUAL "resources")  # has the banner's texts, too
        list(TRANSFORM sources REPLACE "/resources$" "/banner/*.ini" OUTPUT_VARIABLE patterns)
        file(GLOB texts CONFIGURE_DEPENDS ${patterns})
        list(APPEND files ${texts})
      endif()
      set(unpacked ${CMAKE_BINARY_DIR}/services/unpacked/${event}/${package})
      file(CONFIGURE OUTPUT ${unpacked}.files CONTENT "${files}")  # so that a file that is removed counts as a change
      if(package STREQUAL "levels")
        add_custom_command(OUTPUT ${packed}/levels.0
          COMMAND pack_event_levels ${CMAKE_SOURCE_DIR}/services/pools $<TARGET_FILE_DIR:qlrpacker> ${unpacked}
            ${packed} ${sources}
          DEPENDS ${files} ${unpacked}.files ${pools} pack_event_levels qlrpacker
          COMMENT "Packing the levels of ${event}" VERBATIM)
        list(APPEND packages ${packed}/levels.0)
      else()
        add_custom_command(OUTPUT ${packed}/${package}
          COMMAND ${Python3_EXECUTABLE} -B ${tools}/events/pack_looks.py ${unpacked} ${packed}/${package} ${sources}
          DEPENDS ${files} ${unpacked}.files ${tools}/events/pack_looks.py ${tools}/pack_bundle.py
            ${tools}/make_sounds.py ${tools}/build/picture.py ${tools}/build/texts.py
            ${CMAKE_SOURCE_DIR}/assets/localization/files.json
          COMMENT "Packing the ${package} of ${event}" VERBATIM)
        list(APPEND packages ${packed}/${package})
      endif()
    endforeach()
  endforeach()
  add_custom_target(${target} DEPENDS ${packages})
endfunction()
