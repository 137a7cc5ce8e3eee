namespace QuayMeadow.Game;

/// <summary>What a cell is covered by. A cell has one of these at a time; only questions join them.</summary>
public enum BlockType : byte { None = 0, HardBlock = 1, Fog = 2, BuildingOrRes = 4 }

/// <summary>One cell, and the object that owns it, as it stood and lay when it took the cell.</summary>
public sealed class MapGridData
{
    public BlockType blockType;
    public BaseGameObjectData? mainObject;
    public int mainObjectPosX, mainObjectPosY, mainObjectSizeX, mainObjectSizeY;

    public void Own(BaseGameObjectData obj)
    {
        var size = obj.GetSortingSize();
        mainObject = obj;
        mainObjectPosX = obj.logic_pos.x;
        mainObjectPosY = obj.logic_pos.y;
        mainObjectSizeX = size.x;
        mainObjectSizeY = size.y;
    }

    public void Free() => (mainObject, mainObjectPosX, mainObjectPosY, mainObjectSizeX, mainObjectSizeY) = (null, -1, -1, -1, -1);
}
