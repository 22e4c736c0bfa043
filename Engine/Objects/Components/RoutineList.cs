/*
 * Chains the running routines of a component through their own Next fields, newest first, so the
 * list itself holds only the first link.
 */
namespace Ombra;

/// <summary>The running routines of one component.</summary>
internal struct RoutineList
{
    private Routine? first;

    internal void Add(Routine routine)
    {
        routine.Next = first;
        first = routine;
    }

    internal void Remove(Routine routine)
    {
        if (first == routine)
        {
            first = routine.Next;
            return;
        }
        for (var r = first; r is not null; r = r.Next)
            if (r.Next == routine)
            {
                r.Next = routine.Next;
                return;
            }
    }

    internal void StopAll()
    {
        // Stop takes the routine out through Remove, which moves first on.
        while (first is { } routine)
            routine.Stop();
    }
}
