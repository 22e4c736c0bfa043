namespace Velquor.Core;

/// <summary>The boxes that the automatic looter is still to open. Those with nothing but what finds no room in the bag wait until that changes.</summary>
internal sealed class LootQueue
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly List<int> _boxes = [];
    private readonly HashSet<int> _waitForRoom = [];
    private int _fullBag;
    private float _sinceLook;

    public int Count => _boxes.Count;

    /// <summary>Whether some wait for room.</summary>
    public bool IsBagFull { get; private set; }

    public bool HasNext => Next() >= 0;

    public void Add(int box)
    {
        if (!_boxes.Contains(box))
            _boxes.Add(box);
    }

    /// <summary>Puts a box first that was opened and not emptied.</summary>
    public void PutBack(int box, bool lacksRoom)
    {
        if (!_boxes.Contains(box))
            _boxes.Insert(0, box);
        if (lacksRoom)
            _waitForRoom.Add(box);
    }

    /// <summary>Takes the next one out. There must be one.</summary>
    public int Take()
    {
        var box = _boxes[Next()];
        Remove(box);
        return box;
    }

    public void Remove(int box)
    {
        _boxes.Remove(box);
        _waitForRoom.Remove(box);
    }

    public void Clear()
    {
        _boxes.Clear();
        _waitForRoom.Clear();
        (IsBagFull, _sinceLook, _fullBag) = (false, 0, 0);
    }

    /// <summary>The bag was found full.</summary>
    public void WaitForRoom() => (IsBagFull, _sinceLook, _fullBag) = (true, 0, SignatureOfBag());

    /// <summary>Looks now and then whether the bag has changed.</summary>
    public void Tick(float seconds)
    {
        if (!IsBagFull || (_sinceLook += seconds) < SecondsBetweenLooks)
            return;
        _sinceLook = 0;
        IsBagFull = _boxes.Count > 0 && SignatureOfBag() == _fullBag;
    }

    private static int SignatureOfBag()
    {
        if (CGameProcedure.s_pProcMain?.m_pUIInventory is not { } inventory)
            return 0;
        var signature = 17;
        foreach (var item in inventory.Bag)
            signature = unchecked(31 * signature + (item == null ? 0 : 7 * (int)item.GetItemID() + item.iCount));
        return signature;
    }

    // Its place; -1 for none.
    private int Next()
    {
        for (var next = 0; next < _boxes.Count; next++)
        {
            if (!IsBagFull || !_waitForRoom.Contains(_boxes[next]))
                return next;
        }
        return -1;
    }
}
