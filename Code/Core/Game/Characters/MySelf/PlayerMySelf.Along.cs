using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Who walks to a place goes along a wall, a rail or a stone right before him, as long as that brings him nearer.
public sealed partial class CPlayerMySelf
{
    private const float LookAhead = 0.15f;

    // Together less than a right angle: with that he could circle for ever about a place within a rock.
    private const float Turn = 14 * MathF.PI / 180;
    private const int MostTurns = 6;

    private const int Halvings = 4;

    // The side to which he has turned: -1, 1, or 0 while the way is free. He keeps to it, or he would waver before a straight wall.
    private int _sideAlong;

    /// <summary>Forgets on which side he has gone along something: the way to another place may lie on the other one.</summary>
    internal void ForgetSideAlong() => _sideAlong = 0;

    /// <summary>Turns to a place at once, or so far beside it that the next step is free.</summary>
    internal void FaceWayTo(__Vector3 place)
    {
        var way = place - Position();
        var yaw = MathUtils._Yaw2D(way.x, way.z);
        RotateTo(yaw + TurnAlong(yaw, MathF.Min(float.Hypot(way.x, way.z), MathF.Max(LookAhead, 2 * ForwardSpeed * s_fSecPerFrm))), true);
    }

    private float TurnAlong(float yaw, float length)
    {
        if (m_InfoBase.iAuthority == AUTHORITY_MANAGER || IsFree(yaw, length))
        {
            _sideAlong = 0;
            return 0;
        }
        var left = _sideAlong > 0 ? 0 : LeastTurn(yaw, length, -1);
        var right = _sideAlong < 0 ? 0 : LeastTurn(yaw, length, 1);
        var turn = left == 0 || (right != 0 && right < -left) ? right : left;
        _sideAlong = MathF.Sign(turn);
        return turn;
    }

    // 0 when nothing is free there. The exact angle lets him go smoothly along a straight wall.
    private float LeastTurn(float yaw, float length, int side)
    {
        for (var turns = 1; turns <= MostTurns; turns++)
        {
            var free = side * turns * Turn;
            if (!IsFree(yaw + free, length))
                continue;
            var blocked = free - side * Turn;
            for (var i = 0; i < Halvings; i++)
            {
                var middle = (free + blocked) / 2;
                if (IsFree(yaw + middle, length))
                    free = middle;
                else
                    blocked = middle;
            }
            return free;
        }
        return 0;
    }

    private bool IsFree(float yaw, float length) => MayStep(Position(), new __Vector3(MathF.Sin(yaw), 0, MathF.Cos(yaw)), length, out _);
}
