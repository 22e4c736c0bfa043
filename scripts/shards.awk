# Cuts the tests of a part into shards. Each takes a share of the time that is left, so that the last ones are short and all cores end together.
# Files have what tests took before, as "SECONDS TESTS NAME"; the input has the names of those to run, once for each row of a theory.
# For each shard it writes its names to a file that begins with "prefix", and prints "SECONDS TESTS FILE".

FILENAME != "-" { seconds[$3] = $1; tests[$3] = $2; next }
!($1 in rows) { names[++n] = $1 }
{ rows[$1]++ }

function finish() {
    close(shard)
    printf "%.1f %d %s\n", start + taken, cases, shard
    left -= taken
    methods = taken = cases = 0
}

END {
    for (i = 1; i <= n; i++) {
        name = names[i]
        if (!(name in seconds)) seconds[name] = usual * rows[name]
        else if (rows[name] == 1) rows[name] = tests[name] # some rows cannot be listed, only counted when they run
        left += seconds[name]
    }
    for (i = 1; i <= n; i++) {
        name = names[i]
        share = left / jobs / 3
        if (share < shortest) share = shortest
        if (methods && (methods == most || taken + seconds[name] / 2 > share)) finish()
        if (!methods) shard = sprintf("%s%03d", prefix, shards++)
        print name > shard
        methods++
        taken += seconds[name]
        cases += rows[name]
    }
    if (methods) finish()
}
