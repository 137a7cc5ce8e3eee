namespace QuayMeadow.Game;

/// <summary>What a building can make, side by side in the middle of the shelf.</summary>
internal static class ProductGrid
{
    extension(GridView grid)
    {
        /// <param name="products">their items</param>
        /// <param name="chosen">the one that is chosen now</param>
        /// <param name="choose">called when another one is tapped</param>
        /// <param name="press">called when the chosen one is touched and when it is let go</param>
        public void OfferProducts(Func<List<int>> products, Func<int> chosen, Action<int> choose, Action<bool> press)
        {
            EventListener.BoolDelegate on_press = (picture, pressed) =>
            {
                if (ItemOf(picture) == chosen()) press(pressed);
            };
            EventListener.VoidDelegate on_click = picture =>
            {
                if (ItemOf(picture) != chosen()) choose(ItemOf(picture));
                grid.Refresh(true);
            };
            grid.item_temp.Active = false;
            grid.getItemCountHandler = () =>
            {
                int count = products().Count, length = count * (grid.cellWidth + grid.horizontalInterval) - grid.horizontalInterval;
                grid.horizontalOffset = Math.Max(0, ((int)grid.rectTrans.Size.X - length) / 2);
                return count;
            };
            grid.updateItemHandler = (cell, row, col) =>
            {
                int item = products()[grid.RowColToIndex(row, col)];
                cell.Get<ComposeTargetUIItem>()!.SetData(item, item == chosen(), on_press, on_click);
            };
        }
    }

    private static int ItemOf(Node picture) => picture.InParents<ComposeTargetUIItem>()!.item_id;
}
