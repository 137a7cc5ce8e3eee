namespace QuayMeadow.Game;

/// <summary>What a building can make, side by side: the one in the middle is chosen.</summary>
internal static class ProductGrid
{
    extension(GridView grid)
    {
        /// <param name="products">their items</param>
        /// <param name="chosen">the one that is chosen now</param>
        /// <param name="choose">called when another one comes to the middle</param>
        /// <param name="press">called when the chosen one is touched and when it is let go</param>
        public void OfferProducts(Func<List<int>> products, Func<int> chosen, Action<int> choose, Action<bool> press)
        {
            EventListener.BoolDelegate on_press = (picture, pressed) =>
            {
                if (ItemOf(picture) == chosen()) press(pressed);
            };
            EventListener.VoidDelegate on_click = picture => grid.MoveToItemPos(products().IndexOf(ItemOf(picture)), true);
            grid.item_temp.Active = false;
            grid.getItemCountHandler = () => products().Count;
            grid.updateItemHandler = (cell, row, col) => cell.Get<ComposeTargetUIItem>()!.SetData(products()[grid.RowColToIndex(row, col)], on_press, on_click);
            grid.onEndDragCenter = cell =>
            {
                if (cell?.Get<ComposeTargetUIItem>() is { } centred && centred.item_id != chosen()) choose(centred.item_id);
            };
        }
    }

    private static int ItemOf(Node picture) => picture.InParents<ComposeTargetUIItem>()!.item_id;
}
